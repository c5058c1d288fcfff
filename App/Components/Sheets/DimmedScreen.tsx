import type { ReactNode } from 'react';
import { Pressable, StyleSheet, View } from 'react-native';
import DraftDetailStyles from '@/Theme/DraftDetailStyles';

type Props = { close?: () => void; children: ReactNode };

/** Holds a card in the middle of a modal, which a touch beside it closes. */
export function DimmedScreen({ close, children }: Props) {
  return (
    <>
      <Pressable role="button" aria-label="关闭" onPress={close} style={StyleSheet.absoluteFill} />
      <View style={[DraftDetailStyles.modalView, styles.place]}>{children}</View>
    </>
  );
}

const styles = StyleSheet.create({ place: { pointerEvents: 'box-none' } });
