import { type ReactElement, useState } from 'react';
import { Button } from '@/Components/Button';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import printSetting, { choiceOf } from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import { SectionTitle } from '../SectionTitle';
import { LabelStyleList, type LabelStyles } from './LabelStyleList';
import type { PrintPanelProps } from './PrintPanel';

type Props = {
  labelStyles: LabelStyles;
  /** Where the chosen style is kept. */
  setting: 'productPrintSize' | 'skuPrintSize' | 'printProductionSize';
  /** Draws the panel that prints the record. */
  printer: (panel: PrintPanelProps) => ReactElement;
  /** Opens the panel from the bottom of the screen, not from its header. */
  buttonTitle?: string;
};

/** Prints the label of one record, in a style that is chosen here and remembered for the next ones. */
export function PrintStyleScreen({ labelStyles, setting, printer, buttonTitle }: Props) {
  const [printVisible, setPrintVisible] = useState(false);
  const [printing, setPrinting] = useState(false);
  const chosen = useAppSelector((state) => state.printSetting.payload[setting]);
  const dispatch = useAppDispatch();
  const open = () => setPrintVisible(true);
  const close = () => setPrintVisible(false);
  return (
    <>
      <LabelStyleList
        labelStyles={labelStyles}
        chosen={chosen ? [chosen] : []}
        onPress={(size) => dispatch(printSetting.printSettingSuccess(choiceOf(setting, size)))}
        action={
          buttonTitle ? null : (
            // Nothing else tells that a label is on its way, and whoever asks again gets it twice.
            <TextButton title={printing ? '打印中...' : '打印不干胶'} busy={printing} onPress={open} />
          )
        }
      >
        <SectionTitle>打印尺寸设置</SectionTitle>
      </LabelStyleList>
      {buttonTitle && (
        <ScreenFooter>
          <Button title={buttonTitle} busy={printing} busyTitle="打印中..." onPress={open} />
        </ScreenFooter>
      )}
      {printer({ visible: printVisible, onSubmit: close, onClose: close, printState: setPrinting })}
    </>
  );
}
