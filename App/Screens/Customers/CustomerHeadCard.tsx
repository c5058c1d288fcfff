/*
 * Draws the card at the head of a document: the customer's name or the document's number, a status
 * badge, a grey badge with time and creator, pictures if there are any, and the caller's children
 * below. The viewer's permission is checked first and decides whether the customer's data reaches
 * the link and the heading at all.
 */
import type { ComponentProps, PropsWithChildren } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import { Badges, type ToneBadges } from '@/Components/Display/Badges';
import { Card } from '@/Components/Display/Card';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { fetchCurrentStaffWithRole } from '@/Data/currentStaffQueries';
import { seesCustomers } from '@/Data/permits';
import { useData } from '@/Data/withData';
import { Texts } from '@/Theme/Themes';
import { formatTime } from '@/Utilities/dates';
import { CustomerLink } from './CustomerLink';

type Props = PropsWithChildren<{
  document: {
    number: string;
    /**
     * Everything CustomerLink takes except its children, because the object is spread into it
     * whole.
     */
    customer: Omit<ComponentProps<typeof CustomerLink>, 'children'> | null;
    creator: { name: string } | null;
    createdAt: string;
  };
  /**
   * One entry of a badge list, so it can stand beside the grey badge in the same array.
   */
  status: ToneBadges[number];
  images?: readonly { url: string }[];
}>;

/** The top of a customer's document: whose it is, how far, and its values below. Its number serves who may not know him. */
export function CustomerHeadCard({ document, status, images = [], children }: Props) {
  const { currentStaffWithRole } = useData([fetchCurrentStaffWithRole], {});
  const { number, creator, createdAt } = document;
  // Undefined for a viewer who may not see customers. CustomerLink then gets no id and leads
  // nowhere, and the heading falls back to the document's number; a document whose customer is
  // null ends the same way.
  const customer = seesCustomers(currentStaffWithRole.viewer) ? document.customer : undefined;
  return (
    <Card style={styles.card}>
      <View style={styles.top}>
        <View style={styles.texts}>
          <CustomerLink {...customer}>
            {(leads) => (
              <Text role="heading" style={[styles.name, leads && Texts.largeLink]}>
                {customer?.name ?? number}
              </Text>
            )}
          </CustomerLink>
          <Badges badges={[status, [`${formatTime(createdAt)}  ${creator?.name ?? ''}`.trim(), 'grey']]} />
        </View>
        {images.length > 0 && <ImageGallery images={images.map(({ url }) => url)} photoWidth={65} />}
      </View>
      {children}
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { margin: 10, paddingHorizontal: 15 },
  top: { flexDirection: 'row', gap: 10, paddingBottom: 12 },
  texts: { flex: 1, alignItems: 'flex-start', gap: 8 },
  name: Texts.name,
});
