/*
 * A form that keeps its position itself gets a value by both ways, first from the camera and then
 * through the dialog. `beforeChange` ignores the text it is given and returns the form's own
 * state, so what is saved shows whether that state was up to date.
 */
import { fireEvent, screen, waitFor } from '@testing-library/react-native';
import { useState } from 'react';
import { TextInput } from 'react-native';
import { openScreen, tap, type } from '@/Shell/testing';
import { ScanInputField } from './ScanInputField';

const saved = jest.fn();

/** Keeps the position itself, as forms do. */
function Storing() {
  const [position, setPosition] = useState('');
  return (
    <ScanInputField
      label="入仓位置"
      placeholder="请扫码"
      value={position}
      onBarCodeRead={setPosition}
      beforeChange={() => position}
      onChange={saved}
      inner={() => <TextInput aria-label="仓位" value={position} onChangeText={setPosition} />}
    />
  );
}

test('a position is read by the camera or typed, and saved as the screen knows it', async () => {
  await openScreen('Storing', {}, { Storing: { getComponent: () => Storing } });
  await tap('相机扫码');
  await fireEvent(await screen.findByTestId('camera'), 'barcodeScanned', { data: '8000000001' });
  // One read saves twice: `read` passes the raw text on at once, and an effect saves again after
  // the next drawing, when `beforeChange` knows the new position.
  await waitFor(() => expect(saved.mock.calls).toEqual([['8000000001'], ['8000000001']]));
  expect(screen.queryByTestId('camera')).toBeNull();

  await tap('入仓位置');
  await type('仓位', '8000000002');
  await tap('保存');
  expect(saved.mock.lastCall?.[0]).toBe('8000000002');
});
