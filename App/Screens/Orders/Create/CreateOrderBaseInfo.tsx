/*
 * Takes down the head of an order: customer, type, currency, tax and the like. What is typed goes
 * into the draft of the store, except in edit mode, where it is written on submission. Submitting
 * passes through three stages: check decides which product lines can stay under the new terms,
 * send writes lines, terms and values to the draft, and leave opens the next step. They share the
 * changed ref, through which check hands its lines to send.
 */
import { useEffect, useMemo, useRef } from 'react';
import { fetchCurrentStaffSettingVisibility } from '@/Data/currentStaffQueries';
import { isPermitted } from '@/Data/permits';
import { fetchCurrencySetting } from '@/Data/settingQueries';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { FormScreen } from '@/Forms/FormScreen';
import { useDraftForm } from '@/Forms/useDraftForm';
import { useFieldValue } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { ClearDraftButton } from '@/Forms/wizard/ClearDraftButton';
import { openNextStep, startAnew } from '@/Forms/wizard/openNextStep';
import { fetchVariantPrices } from '@/Screens/Products/variantQueries';
import orderDraft from '@/Store/Drafts/orderDraft';
import orderFormDraft from '@/Store/Drafts/orderFormDraft';
import store, { type RootState, useAppDispatch } from '@/Store/store';
import { getHiddenFields } from '@/Utilities/fields';
import { orderVisibility } from '@/Utilities/optionConstants';
import type { OrderValue } from '../orderValue';
import { fetchOrderTypes, orderItemPermission } from '../queries';
import { linesToKeep, termsOf } from './linesToKeep';
import { orderBaseFormDefinition } from './orderBaseFormDefinition';
import type { OrderDraft } from './orderInput';
import { type Brought, startOrder } from './startOrder';

/**
 * Null as long as nothing has been drafted.
 */
const read = (state: RootState) => state.orderFormDraft.orderValue as OrderValue | null;
/**
 * Reads the store at the moment of the call instead of subscribing to it. The stages of submission
 * thus see what was dispatched just before, which a value from the last render wouldn't show.
 */
const draft = () => store.getState().orderFormDraft as unknown as OrderDraft;

/** The first step of a new order. The preview opens it once more to edit: then the draft keeps only what is saved. */
export const CreateOrderBaseInfo = withData(
  [
    fetchCurrencySetting,
    fetchOrderTypes,
    fetchCurrentStaffSettingVisibility,
    fetchVariantPrices,
    orderItemPermission,
  ],
  function CreateOrderBaseInfo({ currencySetting, orderTypes, viewerVisibility, route, ...given }) {
    const { variantPrices, orderItemPermission } = given;
    const brought: Brought = route.params ?? {};
    const dispatch = useAppDispatch();
    // Set when the preview opened this step and wants to be returned to.
    const isEdit = !!brought.goBackAfterSubmit;
    const form = useDraftForm<OrderValue>({
      read,
      save: isEdit ? undefined : orderFormDraft.orderFormValuesDraft,
    });

    // Runs once on mounting. In edit mode it is skipped, because the draft already holds the order
    // that is to be edited.
    useEffect(() => {
      if (!isEdit) startOrder(brought, form, dispatch);
    }, []);

    const visibility = viewerVisibility.viewer?.setting?.visibility;
    // Memoized because the effect below depends on the array: a new one in each render would empty
    // the fields again and again.
    const hidden = useMemo(() => getHiddenFields(visibility ?? [], orderVisibility), [visibility]);
    useEffect(() => {
      // Whom the type of the order tells by itself is told all the same, and the tax is always shown.
      const emptied = hidden.filter((name) => name !== 'noticer_ids' && name !== 'taxInclusive');
      // Hidden fields lose their values, so that nothing unseen is submitted. If noticer_ids and
      // one other field are hidden, just the other one is emptied.
      form.setFieldsValue(Object.fromEntries(emptied.map((name) => [name, undefined])));
    }, [hidden]);

    const chosen = useFieldValue(form, 'order_type');
    // The loaded list is preferred for its current data. A type that isn't in it, or a list still
    // missing, falls back on the data kept with the chosen option.
    const type = orderTypes.orderTypes?.find(({ id }) => id === chosen?.value) ?? chosen?.data;
    const ownFields = type?.optionalColumns ?? [];

    /** The lines that take the place of those in the draft, if any do. */
    const changed = useRef<OrderDraft['products']>(undefined);
    const { submit } = useSubmit<OrderValue, void>({
      form,
      check: async (order) => {
        // The lines are held against the terms under which they were last saved, not against those
        // of the form. On the first pass there are none, hence the empty object.
        const { products, source } = draft();
        const { mainCurrencyUnit } = currencySetting;
        const lines = await linesToKeep(products, {
          order,
          before: source?.terms ?? {},
          mainCurrency: mainCurrencyUnit?.val,
          seesPrices: isPermitted(orderItemPermission, 'view_price'),
          askPrices: variantPrices.ask,
        });
        // No result stops the submission. The same object means that nothing has to be written,
        // and another one waits in the ref. Resetting the ref to undefined matters when a former
        // attempt had left lines there.
        changed.current = lines && lines !== products ? lines : undefined;
        return !!lines;
      },
      send: (values) => {
        if (changed.current) dispatch(orderFormDraft.orderFormSaveProducts(changed.current));
        // Saved for the next check, which compares with them as source.terms.
        dispatch(orderFormDraft.orderFormDraftSourceSuccess('terms', termsOf(values)));
        const option = { ...chosen, data: type };
        dispatch(orderDraft.orderDraftOrgRelatedRequest(option, null, 'optionalColumns'));
        // What isn't asked for anymore, such as a typed number once the server gives it, is left behind.
        const noticers = { noticer_ids: form.getFieldValue('noticer_ids') };
        // The submitted values come last and win. The noticers are read from the form separately,
        // since a hidden field may be missing among the values though the order type has filled
        // it.
        dispatch(orderFormDraft.orderFormValuesDraft({ ...noticers, ...values }));
      },
      leave: () => {
        // This route is the one brought along in the parameters, and hides the screen's own within
        // the function.
        const { goBackAfterSubmit, callback, offerId, route } = brought;
        // The draft is read after send has written to it, so skipAddProduct is true exactly if
        // lines are left in it now.
        const params = {
          goBackAfterSubmit,
          callback,
          offerId,
          route,
          skipAddProduct: Object.keys(draft().products).length > 0,
          formType: 'Order',
          orderType: chosen,
          variantCategory: form.getFieldValue('variantCategory')?.value,
          customerId: form.getFieldValue('organization_id')?.value,
        };
        openNextStep(params, ownFields);
      },
    });

    const clear = () => {
      dispatch(orderFormDraft.orderFormClearDraft());
      dispatch(orderDraft.orderClearDraft());
      // The origin of the order survives the clearing, but goBackAfterSubmit doesn't: whoever
      // clears while editing begins a new order.
      const { callback, offerId, route: from, orderTypeId } = brought;
      startAnew({ callback, offerId, route: from, orderTypeId });
    };

    const Fields = createFormElement(form, orderBaseFormDefinition);
    return (
      <FormScreen
        inHeader
        title="创建订单"
        action={isEdit && !ownFields.length ? '保存' : '下一步'}
        onAction={submit}
        below={<ClearDraftButton record="订单" onClear={clear} />}
      >
        <Fields
          // Whether prices include tax everybody has to know.
          hidden={hidden.filter((name) => name !== 'taxInclusive')}
          unused={hidden}
          multiCurrency={!!currencySetting.multiCurrency?.flag}
          mainCurrency={currencySetting.mainCurrencyUnit?.val}
          orderTypeId={brought.orderTypeId}
        />
      </FormScreen>
    );
  },
);
