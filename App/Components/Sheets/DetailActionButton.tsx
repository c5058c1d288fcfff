import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { Colors } from '@/Theme/Themes';
import { IconButton } from '../IconButton';
import { useOffers } from '../useOffers';
import { type DetailAction, DetailActionSheet } from './DetailActionSheet';

type Props = { data: readonly DetailAction[] };

/** The button in a record's header that opens all that can be done with the record. */
export function DetailActionButton({ data }: Props) {
  const [visible, setVisible] = useState(false);
  const offers = useOffers();
  const offered = data.filter(({ onPress }) => offers(onPress));
  if (!offered.length) return null;
  return (
    <>
      <IconButton
        name="more"
        label="更多操作"
        size={25}
        color={Colors.charcoal}
        onPress={() => setVisible(true)}
        style={styles.corner}
      />
      <DetailActionSheet visible={visible} data={offered} onModalHide={() => setVisible(false)} />
    </>
  );
}

const styles = StyleSheet.create({
  // Where the dots of a menu stand in other headers.
  corner: { width: 44, height: 44, marginRight: -15, paddingRight: 12, alignItems: 'flex-end' },
});
