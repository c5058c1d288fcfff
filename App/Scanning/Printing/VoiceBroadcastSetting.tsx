/*
 * Shows the kinds of announcement as a list with one checked, and below it a separate switch for
 * the newer PDA announcement. Both are read from the print setting in the store and changed by
 * dispatching, so the screen has no state of its own.
 */
import { StyleSheet, View } from 'react-native';
import { ToggleRow } from '@/Components/Inputs/ToggleRow';
import { NavBar } from '@/Components/NavBar';
import { OptionRow } from '@/Components/OptionRow';
import printSetting from '@/Store/printSetting';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Colors, Fonts } from '@/Theme/Themes';
import * as options from '@/Utilities/optionConstants';
import { SectionTitle } from '../SectionTitle';

/** What a successful scan announces. */
export function VoiceBroadcastSetting() {
  // Either may be unset. Without a `soundSetting` the row with the value `quantity` is checked,
  // but that is for display only: nothing is stored until a row is pressed.
  const { soundSetting, soundSettingNewPda } = useAppSelector((state) => state.printSetting.payload);
  const dispatch = useAppDispatch();
  // A row stores the whole option, not just its value. The switch has an action of its own and
  // stores either the option object or null, which is why it counts as on only when there is a
  // `value`.
  return (
    <View style={FormScreenStyles.container}>
      <NavBar title="语音播报设置" />
      <SectionTitle>语音播报设置</SectionTitle>
      {options.soundSetting.map((option) => (
        <OptionRow
          key={option.value}
          label={option.label}
          checked={option.value === (soundSetting?.value ?? 'quantity')}
          onPress={() => dispatch(printSetting.printSettingSuccess({ soundSetting: option }))}
        />
      ))}
      <View style={styles.terminal}>
        <ToggleRow
          title="启用新版PDA扫码语音播报"
          titleSize={Fonts.size.medium}
          labelColor={Colors.content}
          checked={!!soundSettingNewPda?.value}
          onChange={(on) =>
            dispatch(
              printSetting.soundSettingNewPda({ soundSettingNewPda: on ? options.soundSettingNewPda : null }),
            )
          }
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  terminal: { marginTop: 16 },
});
