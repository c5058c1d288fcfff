/*
 * Drives the field through its dialog by the texts a user sees, while a small host holds the
 * value. Each step starts from what the one before it saved, so their order matters.
 */
import { render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { tap, type } from '@/Shell/testing';
import { type EnteredQuantity, QuantityField } from './QuantityField';

test('a quantity is entered as a total or roll by roll, and comes back as it was', async () => {
  let held: EnteredQuantity | undefined;
  function Host() {
    const [value, onChange] = useState<EnteredQuantity | undefined>();
    held = value;
    return <QuantityField label="数量" unit="米" byRoll="either" required {...{ value, onChange }} />;
  }
  await render(<Host />);
  await tap('数量');
  await type('数量', '100');
  await tap('保存');
  expect(held).toEqual({ typed: '100', rolls: [] });

  await tap('100 米');
  await tap('切换到细码模式');
  await type('数量', '20');
  await tap('创建并提交');
  // Saving lists this roll without a press of the button, so the total becomes 20 + 30.5 = 50.5.
  await type('数量', '30.5');
  await tap('保存');
  expect(held?.rolls).toEqual(['20', '30.5']);
  await tap('50.5 米 ( 共 2 匹 )');
  await screen.findByText('共计 2 匹, 50.5 米');
  // A slip of the thumb beside 创建并提交 doesn't cost the rolls.
  await tap('切换到粗码模式');
  await tap('切换到细码模式');
  await screen.findByText('共计 2 匹, 50.5 米');
});
