/*
 * Runs the field inside a small form that holds the saved price, and follows a value from the row
 * into the dialog and back. The cases cover a redraw while typing, a value that changes from
 * outside, leaving without saving, and a screen that brings its own elements for opening and
 * saving. Each case overrides the form's defaults through `field` or `given`.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useRef, useState } from 'react';
import { Text, TextInput } from 'react-native';
import { Button } from '../Button';
import { type ModalInput, ModalInputField } from './ModalInputField';

type Price = { price: string; unit: string };

type Props = Partial<React.ComponentProps<typeof ModalInputField<Price>>>;

/** The screen makes its value anew at each redraw, as forms do. */
function Form({ field, given = '25' }: { field?: Props; given?: string }) {
  // Undefined until the first save, so `given` counts as the form's value up to then; afterwards
  // the saved price hides it.
  const [price, setPrice] = useState<string>();
  return (
    <ModalInputField<Price>
      label="价格"
      value={{ price: price ?? given, unit: '元' }}
      onChange={(value) => setPrice(value.price)}
      formatValue={({ price, unit }) => `${price} ${unit}`}
      inner={({ value, setValue }) => (
        <TextInput
          aria-label="新价格"
          value={value?.price}
          onChangeText={(price) => setValue({ price, unit: '元' })}
        />
      )}
      {...field}
    />
  );
}

const press = (name: string) => fireEvent.press(screen.getByRole('button', { name }));
const type = (text: string) => fireEvent.changeText(screen.getByLabelText('新价格'), text);

// The redraw hands over a new object that still says 25 元. Equal content must not replace the
// typed 26.5, and only the save brings that into the row.
test('keeps what is typed while the screen redraws, and saves it', async () => {
  const { rerender } = await render(<Form />);
  await fireEvent.press(screen.getByText('25 元'));
  await type('26.5');
  await rerender(<Form field={{ width: 250 }} />);
  expect(screen.getByLabelText('新价格').props.value).toBe('26.5');
  await press('保存');
  expect(screen.getByText('26.5 元')).toBeOnTheScreen();
  expect(screen.queryByLabelText('新价格')).toBeNull();
});

test('an open dialog follows another value, and one left without saving leaves the row as it was', async () => {
  const { rerender } = await render(<Form />);
  await fireEvent.press(screen.getByText('25 元'));
  await type('26.5');
  // 30 differs from the 25 the dialog was opened with, so it replaces the typed 26.5 although
  // nothing was saved.
  await rerender(<Form given="30" />);
  expect(screen.getByLabelText('新价格').props.value).toBe('30');
  await type('31');
  await press('关闭');
  expect(screen.getByText('30 元')).toBeOnTheScreen();
  // Opening starts from the form's value again, so the abandoned 31 must be gone.
  await fireEvent.press(screen.getByText('30 元'));
  expect(screen.getByLabelText('新价格').props.value).toBe('30');
});

test("a screen's own elements open the dialog if they may, and save without closing it", async () => {
  const saved: unknown[] = [];
  // Read by `labelElementOnClick` at each press, so changing it between two presses takes effect
  // without a redraw.
  let allowed = false;
  function Picking() {
    const dialog = useRef<ModalInput<Price>>(null);
    return (
      <>
        <Form
          field={{
            ref: dialog,
            labelElement: <Button title="手动出仓" />,
            labelElementOnClick: () => allowed,
            saveText: ' ',
            saveElement: <Button title="创建出仓" />,
            savaElementClose: false,
            // Replaces whatever the dialog holds, which is why 1 米 is saved although nothing was
            // typed.
            beforeChange: () => ({ price: '1', unit: '米' }),
            // Takes the place of the form's own `onChange`, so the form's price stays unset and
            // only `saved` shows what was committed.
            onChange: (value) => saved.push(value),
          }}
        />
        <Text onPress={() => dialog.current?.closeModal()}>完成</Text>
      </>
    );
  }
  await render(<Picking />);
  await press('手动出仓');
  expect(screen.queryByLabelText('新价格')).toBeNull();
  allowed = true;
  await press('手动出仓');
  await press('创建出仓');
  expect(saved).toEqual([{ price: '1', unit: '米' }]);
  // `savaElementClose` is false, so saving leaves the dialog open until the screen closes it
  // through the ref.
  expect(screen.getByLabelText('新价格')).toBeOnTheScreen();
  await fireEvent.press(screen.getByText('完成'));
  expect(screen.queryByLabelText('新价格')).toBeNull();
});
