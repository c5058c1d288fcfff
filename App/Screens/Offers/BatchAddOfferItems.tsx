/*
 * Collects products for an offer by scanning their labels. A code is read, looked up on the server
 * as a product variant and, unless the cart has it already, added to the offer part of the
 * shopping cart in the store. The list below the scanner is drawn from that same store, so it also
 * shows what was put there elsewhere and needs no state of its own. The footer button then leads
 * on to the cart.
 */
import { useEffect } from 'react';
import { ScrollView, StyleSheet, Text, View } from 'react-native';
import { Button } from '@/Components/Button';
import { Card } from '@/Components/Display/Card';
import { NavBar } from '@/Components/NavBar';
import { ScreenFooter } from '@/Components/ScreenFooter';
import { TextButton } from '@/Components/TextButton';
import { withData } from '@/Data/withData';
import { useCartEntries } from '@/Forms/productLine/cartEntries';
import { variantText } from '@/Forms/recordOptions';
import { readCode } from '@/Scanning/Codes/parseCode';
import { ScanInput } from '@/Scanning/Codes/ScanInput';
import { useCodes } from '@/Scanning/Codes/useCodes';
import { fetchProductVariant } from '@/Screens/Products/variantQueries';
import { navigate } from '@/Store/navigation';
import shoppingCart from '@/Store/shoppingCart';
import { useAppDispatch, useAppSelector } from '@/Store/store';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { Texts } from '@/Theme/Themes';
import { dialog } from '@/Utilities/dialog';
import { checkCameraPermission } from '@/Utilities/phonePermissions';
import { Toast } from '@/Utilities/Toast';

/** Puts the products whose labels are scanned into the cart of the next offer. */
export const BatchAddOfferItems = withData(
  [fetchProductVariant],
  function BatchAddOfferItems({ productVariant }) {
    const dispatch = useAppDispatch();
    const entriesOf = useCartEntries();
    const cart = useAppSelector((state) => state.shoppingCart.offerItems);
    // The cart is a record keyed by variant id: the record answers whether a product is in it, the
    // list serves for drawing.
    const items = Object.values(cart);
    const codes = useCodes({
      any: {
        // Each failure is thrown as an error with a text for the user, so take is left with
        // nothing but a variant that exists.
        find: async (text) => {
          // An unreadable code gives nothing to destructure; the empty object turns that into a
          // missing kind, which the next line rejects like a code of another kind.
          const { kind, id } = (await readCode(text)) ?? {};
          if (kind !== 'Product' || !id) throw new Error('该二维码不支持询样，请扫描正确的二维码');
          const { productVariant: found } = await productVariant.ask({ id });
          if (!found) throw new Error('二维码信息错误');
          return found;
        },
        // Adding it again would replace the entry, along with any price or quantity typed there.
        take: (variant) => {
          // What was typed for it in the cart stays.
          if (cart[variant.id]) return Toast.short('该产品已在询样单中');
          dispatch(shoppingCart.addOfferItems(entriesOf([variant])));
          Toast.success('添加产品成功');
        },
      },
    });
    // The empty list of dependencies asks for the camera once, when the screen opens, and not
    // after each scan.
    useEffect(() => checkCameraPermission(() => codes.openCamera(true)), []);
    // Clears the offer items alone; those collected for orders, purchases and shipments stay.
    const empty = async () => {
      if (await dialog.confirm({ title: '确认清空询样单列表吗？', confirm: '确认' }))
        dispatch(shoppingCart.removeAllOfferItems());
    };
    return (
      <View style={FormScreenStyles.container}>
        <NavBar
          title="选择产品"
          rightElement={<TextButton title="一键清空" onPress={empty} disabled={!items.length} />}
        />
        <ScanInput codes={codes} placeholder="扫描产品标签" />
        <ScrollView contentContainerStyle={styles.items}>
          {items.map(({ id, name, rawCloth, variantTypeLabel, variantCode }) => (
            <Card key={id} style={styles.item}>
              <Text numberOfLines={1} style={Texts.name}>
                {name}
              </Text>
              {!!rawCloth && (
                <Text numberOfLines={1} style={Texts.quiet}>
                  坯布：{rawCloth.name}
                </Text>
              )}
              {!!variantCode && (
                <Text numberOfLines={1} style={Texts.quiet}>
                  {variantText({ variantTypeLabel, variantCode })}
                </Text>
              )}
            </Card>
          ))}
        </ScrollView>
        <ScreenFooter>
          <Button
            title="确认添加至询样单"
            disabled={!items.length}
            onPress={() => navigate('ShoppingCart', { type: 'offer' })}
          />
        </ScreenFooter>
      </View>
    );
  },
);

const styles = StyleSheet.create({
  items: { flexDirection: 'row', flexWrap: 'wrap', gap: 10, padding: 10 },
  item: { width: '48%', flexGrow: 1, gap: 4 },
});
