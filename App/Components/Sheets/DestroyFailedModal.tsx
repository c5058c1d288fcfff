import type { ReactNode } from 'react';
import { Modal, StyleSheet, Text, View } from 'react-native';
import { BlockedPicture } from '@/Images/BlockedPicture';
import DraftDetailStyles from '@/Theme/DraftDetailStyles';
import { noop } from '@/Utilities/noop';
import { Touchable } from '../Touchable';
import { DimmedScreen } from './DimmedScreen';

type Props = {
  modalDeleteVisible?: boolean;
  /** A touch anywhere but on the button, and the back key. */
  closeDeleteModal?: () => void;
  gotoDeleteRoute?: () => void;
  /** Drawn over the window. */
  children?: ReactNode;
};

/** Says why a record can't be voided, and offers the records that stand in the way. */
export function DestroyFailedModal(props: Props) {
  const { modalDeleteVisible = false, closeDeleteModal = noop, gotoDeleteRoute = noop, children } = props;
  return (
    <Modal
      transparent
      statusBarTranslucent
      navigationBarTranslucent
      visible={modalDeleteVisible}
      onRequestClose={closeDeleteModal}
    >
      <DimmedScreen close={closeDeleteModal}>
        <View
          role="alertdialog"
          aria-label="作废失败"
          style={[DraftDetailStyles.modalDeleteView, styles.card]}
        >
          <View style={styles.notice}>
            <BlockedPicture />
            <Text style={DraftDetailStyles.modalDeleteTitle}>作废失败</Text>
            <Text style={[DraftDetailStyles.modalDeleteContent, styles.reason]}>
              此数据与其他数据有关联 请先作废关联数据
            </Text>
          </View>
          <Touchable onPress={gotoDeleteRoute} style={DraftDetailStyles.modalDeleteTouchView}>
            <Text style={DraftDetailStyles.modalDeleteTouchViewText}>查看关联数据</Text>
          </Touchable>
        </View>
      </DimmedScreen>
      {children}
    </Modal>
  );
}

const styles = StyleSheet.create({
  // Touches fall through it to what closes it.
  card: { pointerEvents: 'box-none' },
  notice: { alignItems: 'center', pointerEvents: 'none' },
  reason: { width: '60%' },
});
