import { type ReactNode, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { FullScreenModal } from '@/Components/Sheets/FullScreenModal';
import { ModalHeader } from '@/Components/Sheets/ModalHeader';
import { TextButton } from '@/Components/TextButton';
import type { SubStatusHistoryFragment } from '@/Data/generated/graphql';
import { sends } from '@/Store/press';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { typeToLabel } from '@/Utilities/labels';
import { Toast } from '@/Utilities/Toast';
import { PanelHeader } from './PanelHeader';
import { ProcedureStep, type SetSubStatus } from './ProcedureStep';

type Props = {
  /** The steps of work in the order's present status. */
  data: readonly SubStatusHistoryFragment[];
  /** The ids of the ticked ones. */
  values: readonly string[];
  onChange: (values: readonly string[]) => void;
  onClose: () => void;
  /** Gives the ticked steps to staff. */
  startBatchUpdate: (ids: string[]) => void;
  onSetSubStatus: SetSubStatus;
  /** Windows above this one. */
  children?: ReactNode;
};

/** The steps of work as a list that unfolds. They are changed one by one, and given to staff together. */
export function ProcedurePanel(props: Props) {
  const { data, values, onChange, onClose, startBatchUpdate, children } = props;
  const [open, setOpen] = useState(() => data.find(({ status }) => status !== 'completed')?.id);

  const allocate = () => {
    // The order may have moved on since they were ticked.
    const shown = data.map(({ id }) => id).filter((id) => values.includes(id));
    if (shown.length) return startBatchUpdate(shown);
    Toast.short('请至少选择一个流程');
  };

  return (
    <FullScreenModal visible onLeave={onClose}>
      <ModalHeader
        title="流程管理"
        leaveIcon="close"
        onLeave={onClose}
        right={<TextButton title="批量分配" onPress={sends('updateSubStatusHistories', allocate)} />}
      />
      <ScrollView style={FormScreenStyles.container}>
        {data.map((step) => (
          <View key={step.id}>
            <PanelHeader
              id={step.id}
              name={step.subStatus.name}
              status={typeToLabel(step.statusLabel)}
              values={values}
              onCheckBoxChanged={(checked, id) =>
                onChange(checked ? [...values, id] : values.filter((value) => value !== id))
              }
              open={step.id === open}
              onPress={() => setOpen(step.id === open ? undefined : step.id)}
            />
            {step.id === open && <ProcedureStep {...props} step={step} />}
          </View>
        ))}
      </ScrollView>
      {children}
    </FullScreenModal>
  );
}
