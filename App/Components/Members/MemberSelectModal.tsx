import { useState } from 'react';
import type { SelectOption } from '../Pickers/options';
import { FullScreenModal } from '../Sheets/FullScreenModal';
import { ModalHeader } from '../Sheets/ModalHeader';
import { TextButton } from '../TextButton';
import { MemberList, type MemberSource } from './MemberList';

export type MemberOption = Pick<SelectOption, 'label' | 'data'> & { value: string };

type Props = MemberSource & {
  modalVisible: boolean;
  title?: string;
  placeholder?: string;
  /** Several may be checked, and are confirmed. */
  checkMode?: boolean;
  /** Who is checked at first: options, or ids and names in the same order. */
  value?: readonly MemberOption[];
  checkedMembers?: readonly string[];
  checkedMembersName?: readonly string[];
  /** A touch chooses, without `checkMode`. */
  itemClick?: Parameters<typeof MemberList>[0]['itemClick'];
  onChange?: (ids: string[], names: string[]) => unknown;
  /** Receives the names joined, too. */
  onSubmit?: (members: MemberOption[], names: string) => unknown;
  onCancel?: () => unknown;
  /** At least one must be checked. */
  notEmpty?: boolean;
};

/** A window of people to choose from. Whoever shows it hides it. Each opening begins with those checked at first. */
export function MemberSelectModal(props: Props) {
  return (
    <FullScreenModal visible={props.modalVisible} onLeave={() => void props.onCancel?.()}>
      <Choice {...props} />
    </FullScreenModal>
  );
}

/** Lives only while the window is open, and with it what is checked. */
function Choice(props: Props) {
  const { checkMode, value = [], notEmpty, onChange, onSubmit } = props;
  const [{ ids, names }, setChecked] = useState(() => ({
    ids: props.checkedMembers ?? value.map((member) => member.value),
    names: props.checkedMembersName ?? value.map(({ label }) => label),
  }));

  const submit = () => {
    const members = ids.map((id, index) => ({ label: names[index]!, value: id }));
    onSubmit?.(members, names.join('、'));
  };

  return (
    <>
      <ModalHeader
        title={props.title || '搜索列表'}
        onLeave={() => void props.onCancel?.()}
        right={
          checkMode && <TextButton title="完成" onPress={submit} disabled={notEmpty && ids.length === 0} />
        }
      />
      <MemberList
        autoFocus
        members={props.members}
        searchData={props.searchData}
        isFetching={props.isFetching}
        onRetry={props.onRetry}
        error={props.error}
        search={props.search}
        placeholder={props.placeholder ?? '输入名字筛选'}
        checkMode={checkMode}
        checkedMembers={ids}
        checkedMembersName={names}
        itemClick={props.itemClick}
        onChange={(nextIds, nextNames) => {
          setChecked({ ids: nextIds, names: nextNames });
          onChange?.(nextIds, nextNames);
        }}
      />
    </>
  );
}
