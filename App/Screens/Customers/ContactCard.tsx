/*
 * Shows one contact person as a card. A press on the texts opens the edit form with the whole
 * contact, while the landline and the buttons at the side have actions of their own. The optional
 * details are gathered in one table of labels and values first, and those without a value get no
 * row.
 */
import { View } from 'react-native';
import { Badge } from '@/Components/Display/Badge';
import { LabelledRow } from '@/Components/Display/RecordCard';
import { IconButton } from '@/Components/IconButton';
import { ImageGallery } from '@/Components/Pictures/ImageGallery';
import { AreaTexts, Touchable, TouchableArea } from '@/Components/Touchable';
import type { ContactFragment } from '@/Data/generated/graphql';
import { props, withData } from '@/Data/withData';
import { useVoid } from '@/Forms/records/useVoid';
import { opens } from '@/Store/navigation';
import { sends } from '@/Store/press';
import { Colors } from '@/Theme/Themes';
import { callPhone } from '@/Utilities/callPhone';
import { bearers } from '@/Utilities/rights';
import { deleteContact } from './contactQueries';
import { partCardStyles as styles } from './partCardStyles';

type Props = {
  contact: ContactFragment;
  /** Of whom it is; left out, of a customer. */
  of?: keyof typeof bearers;
  /** In an approval nothing is changed from here. */
  isAuditing?: boolean;
};

/** Whom to call at a customer, a factory or a supplier, to be changed or deleted. */
export const ContactCard = withData([deleteContact, props<Props>()], function ContactCard(card) {
  // `of` picks the entry of `bearers` that goes with the deletion, so a card of a factory or a
  // supplier has to name its owner's kind.
  const { contact, of = 'Customer', isAuditing } = card;
  const { voids } = useVoid({
    question: { title: '确定要删除该联系人吗' },
    by: card.deleteContact,
    success: '删除联系人成功',
  });
  const { name, landline, mobile, images } = contact;
  // The keys are the labels, and their order here is the order on the card. Without pictures the
  // comparison gives `false`, which drops the row 图片 like an empty text would, instead of leaving
  // a label beside an empty gallery.
  const more = {
    微信: contact.wechat,
    邮箱: contact.email,
    财务信息: contact.financialInfo,
    图片: images.length > 0 && <ImageGallery images={images.map(({ url }) => url)} photoWidth={44} />,
    意向产品: contact.productNotes,
    备注: contact.notes,
  };
  // The landline is called by a press on its row, the mobile number by the phone button, as its
  // row is plain text. In an approval the phone button stays visible but disabled, whereas the bin
  // isn't drawn.
  return (
    <View style={[styles.card, styles.row]}>
      <TouchableArea onPress={opens('CreateContact', { data: contact })} style={styles.texts}>
        <AreaTexts>
          <LabelledRow label="姓名">{name}</LabelledRow>
        </AreaTexts>
        {!!landline && (
          <Touchable label={`呼叫${name}的座机`} onPress={() => callPhone(landline)}>
            <LabelledRow label="座机">{landline}</LabelledRow>
          </Touchable>
        )}
        <LabelledRow label="手机">{mobile}</LabelledRow>
        {Object.entries(more).map(
          ([label, value]) =>
            !!value && (
              <LabelledRow key={label} label={label}>
                {value}
              </LabelledRow>
            ),
        )}
      </TouchableArea>
      <View style={styles.side}>
        {contact.companiesPosition && <Badge>{contact.companiesPosition.name}</Badge>}
        <View style={styles.buttons}>
          {!!mobile && (
            <IconButton
              name="phone"
              size={22}
              label={`呼叫${name}`}
              disabled={isAuditing}
              onPress={() => callPhone(mobile)}
            />
          )}
          {!isAuditing && (
            <IconButton
              name="ios-trash-outline"
              size={22}
              color={Colors.label}
              label={`删除${name}`}
              onPress={sends(bearers[of], voids(contact.id))}
            />
          )}
        </View>
      </View>
    </View>
  );
});
