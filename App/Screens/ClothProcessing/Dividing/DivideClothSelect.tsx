import { useEffect } from 'react';
import { View } from 'react-native';
import { NavBar } from '@/Components/NavBar';
import { withData } from '@/Data/withData';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { findPickingCloth } from '@/Screens/BatchCloths/queries';
import TabbedDetailStyles from '@/Theme/TabbedDetailStyles';

/** Reads the roll that is to be divided, or of which a sample is cut. */
export const DivideClothSelect = withData(
  [findPickingCloth],
  function DivideClothSelect({ findCloth, navigation, route }) {
    const { sample = false, sampleCode } = route.params ?? {};
    const codes = useCodes({
      cloth: {
        find: async (code) => (await findCloth.ask({ code })).batchCloth,
        take: (data) => navigation.navigate('DivideClothDivide', { data, sample, routeKey: route.key }),
      },
    });
    useEffect(() => {
      if (sampleCode) codes.read(sampleCode);
    }, []);
    return (
      <View style={TabbedDetailStyles.container}>
        <NavBar title="选择布匹" leftClick={navigation.goBack} />
        <ScanInput codes={codes} placeholder="使用码枪或手动输入布匹编号" />
      </View>
    );
  },
);
