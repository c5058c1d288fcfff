/*
 * Checks that a choice left unconfirmed is dropped once the window is hidden, though
 * MemberSelectModal itself stays mounted. The joined names that onSubmit receives show who was
 * checked.
 */
import { fireEvent, render, screen } from '@testing-library/react-native';
import { MemberSelectModal } from './MemberSelectModal';

const members = { H: [{ id: '1', name: '恒丰制衣' }], L: [{ id: '2', name: '罗曼服饰' }] };

test('a window that its screen keeps begins each time with those checked at first', async () => {
  const merged: string[] = [];
  const picker = (modalVisible: boolean, checkedMembers: string[] = []) => (
    <MemberSelectModal
      checkMode
      modalVisible={modalVisible}
      members={members}
      checkedMembers={checkedMembers}
      checkedMembersName={checkedMembers.map(() => '罗曼服饰')}
      onSubmit={(_, names) => merged.push(names)}
    />
  );
  const { rerender } = await render(picker(true));
  await fireEvent.press(await screen.findByRole('checkbox', { name: '恒丰制衣' }));
  await rerender(picker(false));
  // The new ids count because the window's content mounts afresh: useState reads its initial value
  // just then.
  await rerender(picker(true, ['2']));
  await fireEvent.press(screen.getByText('完成'));
  expect(merged).toEqual(['罗曼服饰']);
});
