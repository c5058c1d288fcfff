import { useState } from 'react';
import { MemberSelectModal } from '@/Components/Members/MemberSelectModal';
import { useData } from '@/Data/withData';
import { windowHasLeft } from '@/Platform/windowHasLeft';
import { employeesGrouped } from '@/Screens/Staff/queries';
import { groupedPeople } from '../queryOptions';

type Question = {
  title: string;
  /** In the search box. */
  placeholder?: string;
  /** At least one must be chosen. */
  notEmpty?: boolean;
  /** Who is checked at first. */
  chosen?: readonly { id: string; name: string }[];
};

/**
 * Asks for staff members in the middle of a flow: `const ids = await chooseStaff({ title: '选择审核人' })`. The screen
 * draws `staffPicker`. There are no ids when the user left the window without confirming, which ends the flow.
 */
export function useStaffChoice() {
  const { employeesGrouped: staff } = useData([employeesGrouped], {});
  const [asked, setAsked] = useState<Question & { answer: (ids?: string[]) => void }>();
  const { onOpen, ...people } = groupedPeople(staff, 'employeesGrouped');

  const chooseStaff = (question: Question) => {
    // A search in the last window has left only those that it found.
    people.search();
    onOpen();
    return new Promise<string[] | undefined>((answer) => setAsked({ ...question, answer }));
  };

  const close = async (ids?: string[]) => {
    setAsked(undefined);
    await windowHasLeft();
    asked?.answer(ids);
  };

  const staffPicker = asked && (
    <MemberSelectModal
      modalVisible
      checkMode
      title={asked.title}
      placeholder={asked.placeholder}
      notEmpty={asked.notEmpty}
      value={asked.chosen?.map(({ id, name }) => ({ value: id, label: name }))}
      {...people}
      onRetry={onOpen}
      onSubmit={(members) => close(members.map(({ value }) => value))}
      onCancel={() => close()}
    />
  );
  return { chooseStaff, staffPicker };
}
