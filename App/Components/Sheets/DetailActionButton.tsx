import { useState } from 'react';
import { IconButton } from '../IconButton';
import { type DetailAction, DetailActionSheet } from './DetailActionSheet';

type Props = { data: readonly DetailAction[] };

/** The button in a record's header that opens all that can be done with the record. */
export function DetailActionButton({ data }: Props) {
  const [visible, setVisible] = useState(false);
  return (
    <>
      <IconButton name="more" label="更多操作" size={28} onPress={() => setVisible(true)} />
      <DetailActionSheet visible={visible} data={data} onModalHide={() => setVisible(false)} />
    </>
  );
}
