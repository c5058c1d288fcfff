/*
 * Serves two screens from one set of form fields: a new offer made from the offer items in the
 * shopping cart, and the head of an existing offer being edited. For a new offer the form's values
 * and the cart lines are turned into one input, the offer is created, its lines leave the cart,
 * and only then are pictures attached, because they need the offer's id. Editing sends the changed
 * head fields first and then the picture changes. Both ways share headInput, so what is sent on
 * creation and what can be corrected later stay the same set of keys.
 */
import { useMemo, useRef } from 'react';
import type { PictureEntry } from '@/Components/Pictures/usePictures';
import { freightPayMethod } from '@/Data/enumQueries';
import type {
  CreateOfferInput,
  CurrencyUnit,
  FreightPayMethod,
  OfferQuery,
  QuantityUnit,
} from '@/Data/generated/graphql';
import { isPermitted } from '@/Data/permits';
import { createAttachment, deleteAttachment } from '@/Data/recordQueries';
import { fetchCurrencySetting, productPermission } from '@/Data/settingQueries';
import type { Upload } from '@/Data/Upload';
import { props, withData } from '@/Data/withData';
import { correctMade } from '@/Forms/correctMade';
import { dynamicGPLCompose } from '@/Forms/customFields/dynamicGPLCompose';
import { getDynamicFormFields } from '@/Forms/customFields/getDynamicFormField';
import { getOptionalValues } from '@/Forms/customFields/values';
import { type Choice, defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { currencyField } from '@/Forms/fields/CurrencyField';
import { type Contact, type Customer, customerFields, reachOf } from '@/Forms/fields/customerFields';
import { invoiceTitleField, useNewChoices } from '@/Forms/fields/newChoices';
import { notNegative } from '@/Forms/fields/notNegative';
import { pictureChanges, pictureUploads, storedPictures } from '@/Forms/fields/pictures';
import { isEmpty } from '@/Forms/merging';
import { plainOptions } from '@/Forms/queryOptions';
import { enumOptions, namedOption, unitOption } from '@/Forms/recordOptions';
import { nothingReturned, perhapsMade } from '@/Forms/records/madeOrNot';
import { stillLoading } from '@/Forms/stillLoading';
import { useEditForm, useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import type { Screen } from '@/Store/nav';
import { paramsOf, replace } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import shoppingCart, { type CartItem } from '@/Store/shoppingCart';
import store, { useAppSelector } from '@/Store/store';
import { floatNumberToFixedInSubmit, getExchangeRate, type Numeric, numberText } from '@/Utilities/numbers';
import { createOffer, fetchOffer, fetchOfferOptionalColumns, updateOffer } from './queries';

type Offer = NonNullable<OfferQuery['offer']>;

/**
 * What the form holds, keyed by field name. The contact, phone and address are choices of which
 * only the label is sent, as plain text, while customer, freight payment and currency are sent by
 * their value.
 */
type Values = {
  organization_id?: Choice | null;
  organization_connector?: Choice | null;
  connector_phone?: Choice | null;
  receiver_address?: Choice | null;
  free?: boolean;
  taxInclusive?: boolean;
  freightPayMethod?: Choice;
  freight?: string;
  /**
   * The picker's value is the currency that is sent and its label is shown in the price question;
   * text holds the exchange rate.
   */
  currencyUnitAndExchangeRate?: { picker?: { value: string; label: string } | null; text?: Numeric } | null;
  invoiceTitleId?: Choice | null;
  note?: string;
  images?: readonly PictureEntry[];
};

/**
 * Given by each screen through host and read in the fields with getProps. The edit screen sets
 * both to false, which hides the fields that can be set only once.
 */
type Host = { isCreate: boolean; multiCurrency: boolean };

/**
 * Without a customer the tick becomes false, not the field's initial true, because of the double
 * negation.
 */
const valuesOfCustomer = (customer: Customer | undefined, contact: Contact | undefined): Values => ({
  ...reachOf(customer, contact),
  taxInclusive: !!customer?.taxInclusive,
});
const customer = customerFields(valuesOfCustomer);

/**
 * Shared by the fields shown on creation only. They have no place in headInput, so an edit could
 * not send them.
 */
const isCreate = ({ getProps }: { getProps: (name: 'isCreate') => boolean }) => getProps('isCreate');

const offerFields = defineForm<Values>()({
  composeGpl: [freightPayMethod, ...dynamicGPLCompose, props<Host>()],
  fields: [
    customer.organization_id,
    customer.organization_connector,
    { ...customer.connector_phone, label: '联络电话' },
    customer.receiver_address,
    { name: 'free', label: '是否免费', type: 'tick', initialValue: false, showIf: isCreate },
    {
      name: 'taxInclusive',
      label: '是否含税',
      type: 'tick',
      initialValue: true,
      // Whether prices include tax belongs to the lines, which were made with it.
      isLocked: ({ getProps }) => !getProps('isCreate'),
    },
    {
      name: 'freightPayMethod',
      label: '付款方式',
      type: 'buttons',
      options: ({ getProps }) =>
        plainOptions(getProps('freightPayMethod'), enumOptions(getProps('freightPayMethod'))),
    },
    { name: 'freight', label: '运费', type: 'number', rules: [notNegative('运费')] },
    {
      ...currencyField,
      // Both must hold: the currency is fixed at creation, and a company with one currency has
      // nothing to choose.
      showIf: ({ getProps }) => getProps('isCreate') && getProps('multiCurrency'),
    },
    {
      ...invoiceTitleField,
      name: 'invoiceTitleId',
      showIf: isCreate,
      // A cleared title is dispatched as well, since an absent value has no type equal to 'new'.
      // Only a title that is typed but not yet stored is held back, as it has no record to
      // remember.
      onChange: ({ value, dispatch }) => {
        // The next offer starts with this invoice title. What is only typed becomes one when this offer is sent.
        if (value?.type !== 'new') dispatch(printSetting.printSettingSuccess({ offerInvoiceTitle: value }));
      },
    },
    { name: 'note', label: '备注', type: 'note' },
    { name: 'images', label: '图片', placeholder: '点击上传图片', type: 'pictures' },
  ],
});

/** What can be put right once the offer is made. */
const headInput = (values: Values) => ({
  customerId: values.organization_id?.value,
  freightPayMethod: values.freightPayMethod?.value as FreightPayMethod | undefined,
  freight: floatNumberToFixedInSubmit(values.freight) ?? null,
  note: values.note ?? null,
  receiverName: values.organization_connector?.label ?? null,
  receiverMobile: values.connector_phone?.label ?? null,
  addressText: values.receiver_address?.label ?? null,
});

/**
 * Turns one cart line into the shape the server takes. The tax tick of the form is passed in and
 * so is the same for all lines of an offer.
 */
const lineInput = (item: CartItem, taxInclusive: boolean) => ({
  productVariantId: item.id,
  quantity: floatNumberToFixedInSubmit(item.quantity),
  quantityUnit: item.quantityUnit?.value as QuantityUnit | undefined,
  price: floatNumberToFixedInSubmit(item.price),
  bulkPrice: floatNumberToFixedInSubmit(item.bulkPrice),
  lowestQuantity: floatNumberToFixedInSubmit(item.lowestQuantity),
  taxRate: floatNumberToFixedInSubmit(item.tax_rate),
  taxInclusive,
  note: item.note,
  customValues: item.customValues,
});

/**
 * Variables that tie uploaded files to an offer. Creating and editing both use it, so the type and
 * attribute names must suit both.
 */
const withPictures = (attachableId: string, files: Upload[]) => ({
  variables: { input: { files, attachableType: 'Offer', attachableId, attribute: 'images' } },
});

/**
 * One array that outlives renders. A fresh [] on each render would change the dependency of
 * useMemo below and rebuild the custom fields every time while the columns load.
 */
const none: readonly never[] = [];

/** Makes an offer of what lies in its cart. */
const NewOffer = withData(
  [
    fetchOfferOptionalColumns,
    fetchCurrencySetting,
    productPermission,
    createOffer,
    updateOffer,
    createAttachment,
  ],
  function NewOffer({ optionalColumns: query, currencySetting, productPermission, route, ...change }) {
    const { createOffer, updateOffer, createAttachment } = change;
    const cart = useAppSelector((state) => state.shoppingCart.offerItems);
    /** What the offer was made of. It has left the cart, though the pictures may still be on their way. */
    const taken = useRef<typeof cart>(undefined);
    // Read once from the store without subscribing, since it is only a starting value and the
    // title field itself dispatches changes to it.
    const form = useForm<Values>({
      invoiceTitleId: store.getState().printSetting.payload.offerInvoiceTitle,
    });
    const { resolveInvoiceTitle } = useNewChoices();
    const columns = query.optionalColumns ?? none;
    const ownFields = useMemo(() => getDynamicFormFields(columns), [columns]);
    const { mainCurrencyUnit, multiCurrency } = currencySetting;
    const showsPrice = isPermitted(productPermission, 'view_price');
    // False when several currencies are switched off, when none is chosen, or when the chosen one
    // equals the main unit. With main unit A, choosing B is foreign and choosing A is not.
    const isForeign = (currency?: string) =>
      !!multiCurrency?.flag && !!currency && currency !== mainCurrencyUnit?.val;

    const sending = useSubmit({
      form,
      // Looks for reasons not to send yet, in order: settings still loading, no products, then a
      // question about prices in a foreign currency. Undefined means there is nothing to object
      // to.
      check: ({ currencyUnitAndExchangeRate: currency }) => {
        // Each entry is false once its query has answered. All three shape the input: the main
        // currency, the company's own columns, and whether prices are seen; sending earlier would
        // build it from missing settings.
        const waits = stillLoading(
          !mainCurrencyUnit && currencySetting,
          !query.optionalColumns && query,
          productPermission.permission === undefined && productPermission,
        );
        // The taken lines come first because the cart no longer holds them after the offer is
        // made. Without that, a second try for failed pictures would be refused for having no
        // products.
        if (waits || !Object.keys(taken.current ?? cart).length) return waits ?? '请至少添加一款产品';
        // Asked only of those who see prices, and only if some line has a price or bulk price that
        // is not empty. It looks at the cart and not at the taken lines, so a second try after the
        // cart was emptied does not ask again.
        const { value, label } = currency?.picker ?? {};
        // The cart has filled in the prices in the company's own currency.
        return showsPrice &&
          isForeign(value) &&
          Object.values(cart).some(({ price, bulkPrice }) => price || bulkPrice)
          ? { title: '请确认', message: `单价不会换算，将按${label ?? '外币'}报价。`, confirm: '继续提交' }
          : undefined;
      },
      // The order matters: invoice title, offer, cart, pictures. Each step needs the result of an
      // earlier one or must not happen if that one failed.
      send: async (values, step) => {
        const { free, taxInclusive, images, currencyUnitAndExchangeRate: currency } = values;
        // Comes before the input is built, because the input carries the id of the title and a
        // typed title has none until it is resolved.
        const invoiceTitleId = await resolveInvoiceTitle(values, form.setFieldsValue);
        // Stays undefined if the company has one currency or none was picked. The input then falls
        // back on the main unit with an exchange rate of 1.
        const chosen = multiCurrency?.flag ? currency?.picker?.value : undefined;
        // A second try must describe the same lines as the offer already made, not whatever the
        // cart holds by now.
        const items = taken.current ?? cart;
        const own = values as Record<string, unknown>;
        // The price override at the end is spread after lineInput, so its undefined values replace
        // the prices from the cart; in the other order the cart's prices would win.
        const input: CreateOfferInput = {
          ...headInput(values),
          offerType: 'sku',
          currencyUnit: (chosen ?? mainCurrencyUnit?.val) as CurrencyUnit,
          exchangeRate: chosen ? getExchangeRate(currency?.text) : 1,
          free,
          invoiceTitleId,
          // Of the company's own fields only what was filled in.
          optionalValues: getOptionalValues(
            columns.filter(({ name }) => own[name] !== false && !isEmpty(own[name])),
            own,
          ),
          items: Object.values(items).map((item) => ({
            ...lineInput(item, !!taxInclusive),
            // Nobody who sees no prices could correct those of another currency.
            ...(!showsPrice && isForeign(chosen) && { price: undefined, bulkPrice: undefined }),
          })),
        };
        // The callback handles an offer that was already made from an earlier input. It does not
        // create another but passes the old and new inputs to correctMade, with an update bound to
        // the existing id.
        const answer = await step('询样单', createOffer, { input }, async (made, before) => {
          const { id } = made.createOffer.offer!;
          // Only the names are wanted. headInput writes all its keys even for empty values, so the
          // list is the same seven names whatever the form holds, and lines and currency are not
          // among them.
          const head = Object.keys(headInput(values));
          const update = (changes: object) => updateOffer({ variables: { input: { id, ...changes } } });
          await correctMade('询样单', before.input, input, head, update);
          return made;
        });
        const { offer } = answer.createOffer;
        // Thrown before the cart is touched, so an answer without an offer leaves the lines where
        // they were.
        if (!offer) throw nothingReturned('询样单');
        // Must be set before the lines leave the cart and before the upload, which can fail. From
        // here on, check and send work from this copy.
        taken.current = items;
        // Removes just the lines that went into this offer, by key, so the cart is not cleared of
        // anything added meanwhile.
        store.dispatch(shoppingCart.removeSomeItems(Object.keys(items), 'offer'));
        const files = pictureUploads(images);
        if (files.length) await createAttachment(withPictures(offer.id, files));
        return offer;
      },
      doubt: perhapsMade('询样单', '重复询样'),
      success: '创建询样单成功',
      // Takes the place of this form in the navigation, so going back from the detail does not
      // lead to a form already sent.
      leave: (offer) => replace(route.key, 'OfferDetail', { data: offer }),
    });

    return (
      <FormScreen
        title="创建询样单"
        fields={offerFields}
        host={{ isCreate: true, multiCurrency: !!multiCurrency?.flag, fields: ownFields }}
        {...sending}
      />
    );
  },
);

/** How he is reached stands in the offer as text. */
const asText = (label: string | null | undefined) => (label ? { value: '', label } : undefined);

/**
 * The reverse of headInput, for filling the edit form. Contact, phone and address return as
 * choices with an empty value and the stored text as label, the part headInput sends again. The
 * tax tick is on if at least one line includes tax, and off for an offer without lines.
 */
const valuesOf = (offer: Offer): Values => ({
  organization_id: offer.customer && namedOption(offer.customer),
  organization_connector: asText(offer.receiverName),
  connector_phone: asText(offer.receiverMobile),
  receiver_address: asText(offer.addressText),
  taxInclusive: offer.items.some(({ taxInclusive }) => taxInclusive),
  freightPayMethod: offer.freightPayMethodLabel ? unitOption(offer.freightPayMethodLabel) : undefined,
  freight: numberText(offer.freight),
  note: offer.note ?? undefined,
  images: storedPictures(offer.images),
});

/** Puts right for whom an offer is, and how it is sent; its lines are edited one by one. */
const OfferHead = withData(
  [fetchOffer, updateOffer, createAttachment, deleteAttachment],
  function OfferHead({ offer: query, updateOffer, createAttachment, deleteAttachment, route }) {
    const { data } = paramsOf<'CreateOffer'>(route);
    // Comes from the route and not from the query, so it is known before the offer has loaded. It
    // is present because CreateOffer picks this screen only when data was passed.
    const id = data!.id;
    const form = useEditForm<Values, OfferQuery>(query, ({ offer }) => offer && valuesOf(offer));
    const sending = useSubmit({
      form,
      // The head goes first, so a failed update leaves the pictures untouched. Removed pictures
      // are then deleted one after another, and new ones are attached last, in one call.
      send: async (values) => {
        const { added, removed } = pictureChanges(form.stored('images'), values.images);
        await updateOffer({ variables: { input: { id, ...form.changes(values, headInput) } } });
        for (const picture of removed) await deleteAttachment({ variables: { input: { id: picture } } });
        if (added.length) await createAttachment(withPictures(id, added));
      },
      success: '更新询样单成功',
    });
    return (
      <FormScreen
        title="编辑询样单"
        fields={offerFields}
        host={{ isCreate: false, multiCurrency: false }}
        query={query}
        {...sending}
      />
    );
  },
);

/**
 * The presence of data in the route decides: the offer detail passes its offer and gets the edit
 * form, while opening the screen without data starts a new offer.
 */
export const CreateOffer = (screen: Screen) =>
  screen.route.params?.data ? <OfferHead {...screen} /> : <NewOffer {...screen} />;
