import { useEffect } from 'react';
import { Text, View } from 'react-native';
import { Provider } from 'react-redux';
import { PaginatedList } from '@/Components/Lists/PaginatedList';
import { GunListener } from '@/Scanning/Codes/GunListener';
import { useCollected } from '@/Scanning/Codes/useCollected';
import { StoreNavigator } from '@/Shell/Navigator';
import store from '@/Store/store';

type Roll = { code: string };

async function lookUp(code: string): Promise<Roll> {
  await new Promise((resolve) => setTimeout(resolve, 10 + Math.random() * 90));
  performance.mark(`answer ${code}`);
  return { code };
}

function Collecting() {
  const { codes, rolls } = useCollected({ find: lookUp });
  useEffect(() => {
    const last = rolls.at(-1);
    if (last) performance.mark(last.code);
  }, [rolls]);
  return (
    <View style={{ flex: 1 }}>
      <GunListener onRead={codes.read} isWhole={codes.isWhole} />
      <Text>{`${rolls.length} 匹`}</Text>
      <PaginatedList
        data={rolls}
        itemKey="code"
        numColumns={4}
        renderItem={({ code }: Roll) => <Text>{code}</Text>}
      />
    </View>
  );
}

/** A screen that gathers the rolls whose codes it reads. */
export const CollectCodes = () => (
  <Provider store={store}>
    <StoreNavigator routes={{ Collecting: { getComponent: () => Collecting } }} />
  </Provider>
);
