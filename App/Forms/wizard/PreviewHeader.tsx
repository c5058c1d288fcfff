import { NavBar } from '@/Components/NavBar';
import { TextButton } from '@/Components/TextButton';
import { useArriving } from '@/Data/connection/arriving';
import { leave } from '@/Store/navigation';
import store from '@/Store/store';
import { Colors } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { getParentRouteKey } from '@/Utilities/routes';

type Props = {
  title: string;
  /** What is being created, as in "放弃创建订单". */
  record: string;
  /** What the buttons are called, where a caller has words of his own. */
  leftText?: string;
  rightText?: string;
  submit: () => void;
  submitting: boolean;
};

async function giveUp({ record, submitting }: Props) {
  const message = submitting
    ? `${record}正在提交，现在离开仍可能创建成功。确认离开吗？`
    : `确认放弃创建${record}吗？`;
  if (await dialog.confirm({ title: '请确认', message, confirm: '确定' }))
    leave(getParentRouteKey(store.getState().nav));
}

/** Stands over the last step of a flow: creates the record, or leaves the flow with its draft kept. */
export function PreviewHeader(props: Props) {
  const { title, leftText = '放弃创建', rightText = '完成', submit, submitting } = props;
  const isArriving = useArriving();
  return (
    <NavBar
      title={title}
      headerStyle={{ backgroundColor: Colors.primary, borderBottomWidth: 0 }}
      titleStyle={{ color: Colors.snow }}
      leftElement={<TextButton title={leftText} color={Colors.snow} onPress={() => void giveUp(props)} />}
      rightElement={
        <TextButton
          title={submitting ? '创建中...' : rightText}
          color={Colors.snow}
          busy={submitting}
          disabled={isArriving}
          onPress={submit}
        />
      }
    />
  );
}
