/*
 * Checks which movements of the wheel reach `onChange`. A small screen around it stores each
 * reported value and hands it back, as a form would, while `reported` keeps the order. The scroll
 * events are sent by hand, so a test decides whether a touch came before them.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { useState } from 'react';
import { Wheel } from './Wheel';

const options = Array.from({ length: 300 }, (_, at) => ({ value: at, label: `货位 ${at}` }));

/** The wheel in a screen that takes what it reports. */
async function setup(start: number) {
  const reported: number[] = [];
  function Screen({ given }: { given: number }) {
    const [value, setValue] = useState<number>();
    const onChange = (next: number) => {
      reported.push(next);
      setValue(next);
    };
    // Once something is reported, it wins over `given`.
    return <Wheel label="货位" options={options} value={value ?? given} onChange={onChange} />;
  }
  const { rerender } = await render(<Screen given={start} />);
  // Climbs from the text of a row to the scroll view. Row 205 must be drawn for that: with the
  // middle at 200 the wheel draws rows 180 to 229.
  const scroller = () => screen.getByText('货位 205').parent!.parent!;
  return {
    reported,
    give: (given: number) => rerender(<Screen given={given} />),
    touch: () => fireEvent(scroller(), 'touchStart'),
    scrollTo: (y: number) => fireEvent.scroll(scroller(), { nativeEvent: { contentOffset: { x: 0, y } } }),
    middle: () => screen.getByRole('radio', { checked: true }).props.children,
  };
}

test('starts at the present value and reports only what the user turns to', async () => {
  const wheel = await setup(200);
  expect(wheel.middle()).toBe('货位 200');
  // The platform scrolls there, through other options.
  await wheel.scrollTo(0);
  expect(wheel.reported).toEqual([]);

  await wheel.touch();
  await wheel.scrollTo(201 * 48 + 10);
  await wheel.scrollTo(201 * 48 + 20);
  await wheel.scrollTo(202 * 48);
  // Offsets 9658 and 9668 both round to row 201, which is reported once.
  expect(wheel.reported).toEqual([201, 202]);

  await fireEvent.press(screen.getByRole('radio', { name: '货位 205' }));
  await wheel.scrollTo(203 * 48);
  // The press makes the wheel turn by itself again, so row 203 passes unreported.
  expect(wheel.reported).toEqual([201, 202, 205]);
  expect(wheel.middle()).toBe('货位 205');
});

test('follows its screen', async () => {
  const wheel = await setup(3);
  await wheel.give(204);
  expect(wheel.middle()).toBe('货位 204');
  expect(wheel.reported).toEqual([]);
});
