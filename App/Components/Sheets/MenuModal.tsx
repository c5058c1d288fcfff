/*
 * Draws a titled list of buttons in a card over a dimmed screen. The buttons pass through
 * `useOffers` first, and those whose `onClick` it turns down are left out. Whether the card is
 * open comes from `visible`, or from `initialValue` where that is absent. Nothing here changes
 * either of them, so leaving is up to `closeModal`, which both the modal and the dimmed screen
 * receive.
 */
import { useState } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Press } from '@/Store/press';
import DraftDetailStyles from '@/Theme/DraftDetailStyles';
import { Modal } from '../Modal';
import { MoreBelow } from '../MoreBelow';
import { Touchable } from '../Touchable';
import { useOffers } from '../useOffers';
import { DimmedScreen } from './DimmedScreen';

type Props = {
  visible?: boolean;
  /** Whether it starts open, where `visible` isn't said. */
  initialValue?: boolean;
  title?: string;
  /** These buttons leave the menu open: `onClick` closes it where that is wanted. */
  modalButtons?: readonly { name: string; onClick: Press }[];
  closeModal?: () => void;
};

/** A short list of choices in the middle of the screen. */
export function MenuModal({
  initialValue = false,
  title = '目录',
  modalButtons,
  closeModal,
  ...props
}: Props) {
  // Keeps the value of the first render: a later change of `initialValue` opens or closes nothing.
  const [first] = useState(initialValue);
  const offers = useOffers();
  // Undefined without `modalButtons`, and the card then has its title alone. Names are the keys
  // below, so no two buttons may share one.
  const offered = modalButtons?.filter(({ onClick }) => offers(onClick));
  return (
    <Modal visible={props.visible ?? first} animationType="none" onClose={closeModal}>
      <DimmedScreen close={closeModal}>
        <View role="menu" aria-label={title} style={[DraftDetailStyles.modalAlertView, styles.card]}>
          <View style={DraftDetailStyles.modalAlertTitleView}>
            <Text accessibilityRole="header" style={DraftDetailStyles.title}>
              {title}
            </Text>
          </View>
          <MoreBelow>
            {offered?.map(({ name, onClick }) => (
              <Touchable
                key={name}
                role="menuitem"
                onPress={onClick}
                style={DraftDetailStyles.modalAlertTouchView}
              >
                <Text style={DraftDetailStyles.modalAlertTouchViewText}>{name}</Text>
              </Touchable>
            ))}
          </MoreBelow>
        </View>
      </DimmedScreen>
    </Modal>
  );
}

const styles = StyleSheet.create({ card: { maxHeight: '80%' } });
