import { useEffect } from 'react';
import { View } from 'react-native';
import { withData } from '@/Data/withData';
import { ScanHint } from '@/Scanning/Codes/ScanHint';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { ScanNavBar } from '@/Scanning/Codes/ScanNavBar';
import { type Codes, useCodes } from '@/Scanning/Codes/useCodes';
import { findPickingCloth } from '@/Screens/BatchCloths/queries';
import { paramsOf } from '@/Store/navigation';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';

/** Reads the roll that is to be divided, or of which a sample is cut. */
export const DivideClothSelect = withData(
  [findPickingCloth],
  function DivideClothSelect({ findCloth, navigation, route }) {
    const { sample = false, sampleCode } = paramsOf<'DivideClothSelect'>(route);
    const codes: Codes = useCodes({
      cloth: {
        find: async (code) => (await findCloth.ask({ code })).batchCloth,
        take: (data) => {
          // One roll is wanted: of several that were read in a row it is the last.
          if (codes.waiting > 1) return;
          navigation.navigate('DivideClothDivide', { data, sample, routeKey: route.key });
        },
      },
    });
    useEffect(() => {
      if (sampleCode) codes.read(sampleCode);
    }, []);
    return (
      <View style={TabbedDetailStyles.container}>
        <ScanNavBar codes={codes} title={codes.waiting ? '正在读取布匹信息...' : '选择布匹'} />
        <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />
        <ScanHint>{sample ? '请扫描要剪样的布匹' : '请扫描要分匹的布匹'}</ScanHint>
      </View>
    );
  },
);
