import { cloneElement, type ReactElement } from 'react';

type Pressable = ReactElement<{ onPress?: unknown; onClick?: unknown }>;

/** A screen's own element that does what its host says when it is touched. It may hand over a detail by `onClick`. */
export const withPress = (element: Pressable, press: (detail?: unknown) => unknown) =>
  cloneElement(element, { onPress: () => press(), onClick: press });
