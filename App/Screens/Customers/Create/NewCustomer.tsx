/*
 * Collects a new customer with a first address and contact in one form, filled from the draft, by
 * typing, by pasted text or by a scanned card. Sending goes in steps: the customer first, then the
 * contact, which needs his id. If the contact is refused, the customer is remembered as done, and
 * the next attempt mends him instead of making a second one. Leaving through the screen's
 * `onLeave` stores the values as a draft; success clears it.
 */
import { useEffect, useMemo, useState } from 'react';
import { TextButton } from '@/Components/TextButton';
import { fetchCurrentStaffSimple } from '@/Data/currentStaffQueries';
import { Upload } from '@/Data/Upload';
import { withData } from '@/Data/withData';
import { createFormElement } from '@/Forms/createFormElement';
import { getSimpleInputFormField } from '@/Forms/customFields/getSimpleInputFormField';
import { FormScreen } from '@/Forms/FormScreen';
import { isPlaced, lacksStreet } from '@/Forms/fields/addressFields';
import { DetectDialog, detectedIn } from '@/Forms/fields/DetectDialog';
import { namedOption } from '@/Forms/recordOptions';
import { nothingReturned } from '@/Forms/records/madeOrNot';
import { useDraftForm } from '@/Forms/useDraftForm';
import { useSubmit } from '@/Forms/useSubmit';
import type { Picture } from '@/Platform/photos';
import customerFormDraft from '@/Store/Drafts/customerFormDraft';
import { doneOf } from '@/Store/Drafts/unanswered';
import { paramsOf } from '@/Store/navigation';
import { type RootState, useAppDispatch, useAppSelector } from '@/Store/store';
import { showImagePicker } from '@/Utilities/pictures';
import { createContact } from '../contactQueries';
import { createCustomer, customerProperties, fetchCustomerByIdForAdd, scanCustomer } from '../queries';
import { type CustomerValues, customerFields } from './customerFields';
import { newCustomerInput } from './customerInput';
import { DuplicateWarning } from './DuplicateWarning';
import { useCustomerMending } from './useCustomerMending';

/** What was left unfinished. A street without its region or country is no address yet and begins anew. */
function readDraft({ customerFormDraft: { customerValue, dynamicCustomerValue } }: RootState) {
  // No stored base values means no draft, whatever the dynamic part holds.
  if (!customerValue) return undefined;
  // The street is split off and put back only if the rest tells where it is: 人民路 1 号 without a
  // region is dropped, while the name typed beside it returns.
  const { street, ...values } = customerValue;
  return {
    ...values,
    ...(isPlaced(values) && { street }),
    ...dynamicCustomerValue,
  } as Partial<CustomerValues>;
}

/** Of many a new customer only the town is known, and a region that was chosen can't be taken out again. */
const placeIsLost = {
  title: '没有填写详细地址',
  message: '地区、类别和英文地址只随详细地址一起保存。',
  confirm: '仍要创建',
};

/**
 * Runs before anything is sent. The first two results point at the field to fill in, the last one
 * is a question that the user can confirm.
 */
function checkParts(values: CustomerValues) {
  const { contactPosition, contactName, contactMobile, contactEmail } = values;
  // Name and position need each other. A mobile number alone first asks for the name, and once
  // that is there, for the position; so the contact passes either with both or without either.
  if (contactName && !contactPosition) return { at: 'contactPosition', message: '请填写联系人职位' };
  if (!contactName && (contactPosition || contactMobile || contactEmail))
    return { at: 'contactName', message: '请填写联系人姓名' };
  return lacksStreet(values) ? placeIsLost : undefined;
}

/** A customer with the first address and contact; typed, pasted, or read from a business card. */
export const NewCustomer = withData(
  [
    createCustomer,
    createContact,
    scanCustomer,
    customerProperties,
    fetchCurrentStaffSimple,
    fetchCustomerByIdForAdd,
  ],
  function NewCustomer({ customerProperties, currentStaffSimple, route, ...change }) {
    const dispatch = useAppDispatch();
    const form = useDraftForm<CustomerValues>({ read: readDraft });
    const [detecting, setDetecting] = useState(false);
    const mend = useCustomerMending();
    /** The customer is stored already, though something else of the form was refused. */
    const made = useAppSelector(
      (state): { id: string } | undefined =>
        doneOf(state, 'customerFormDraft')?.steps.客户?.answer.createCustomer.customer,
    );

    const { viewer } = currentStaffSimple;
    // The viewer may arrive after the first render, hence the effect. He becomes the connector
    // only where the field has no value yet: a choice from the draft stays, and so does an emptied
    // list, as `[]` is truthy.
    useEffect(() => {
      if (viewer && !form.getFieldValue('connectorIds')) {
        form.setFieldsValue({ connectorIds: [namedOption(viewer)] });
      }
    }, [viewer]);

    const properties = customerProperties.properties?.nodes;
    const ownFields = useMemo(() => properties?.map(getSimpleInputFormField), [properties]);

    // The draft is kept in two parts, the fixed fields and the own properties, told apart by
    // whether a field's name is the id of a property. While no properties are loaded, the whole
    // form goes into the first part; `readDraft` joins both, so the values still find their
    // fields.
    const keepDraft = () => {
      const isOwn = ([name]: [string, unknown]) => !!properties?.some(({ id }) => id === name);
      const values = Object.entries(form.getFieldsValue());
      const base = values.filter((entry) => !isOwn(entry));
      dispatch(customerFormDraft.customerFormValuesDraft(Object.fromEntries(base)));
      dispatch(customerFormDraft.dynamicCustomerFormValuesDraft(Object.fromEntries(values.filter(isOwn))));
    };

    // Wraps the mutation so that an answer without a customer fails like an error. Thrown inside
    // the step, it stops the sending before the contact, and the later assertions that there is a
    // customer hold.
    const make: typeof change.createCustomer = async (request) => {
      const answer = await change.createCustomer(request);
      if (!answer.createCustomer.customer) {
        throw nothingReturned('客户');
      }
      return answer;
    };

    const { submit, submitting } = useSubmit({
      form,
      draft: 'customerFormDraft',
      marks: ({ name, phone, contactMobile }) => [name, phone, contactMobile],
      check: checkParts,
      send: async (values, step) => {
        const input = newCustomerInput(values, properties);
        // On a repeated sending, `mend` gets the earlier answer together with the new input, so a
        // changed alias or street still reaches the customer that is already stored.
        const answer = await step('客户', make, { input }, (made, before) => mend(made, before, { input }));
        const customer = answer.createCustomer.customer!;
        // The contact's optional texts default to '' so that they are sent even if they were left
        // out.
        const { contactPosition, contactName, contactMobile = '', contactEmail = '' } = values;
        // `checkParts` has let through either both or neither, so this skips the step only for a
        // form without a contact.
        if (contactPosition && contactName) {
          const contact = {
            positionId: contactPosition.value,
            name: contactName,
            mobile: contactMobile,
            email: contactEmail,
            contactableId: customer.id,
            contactableType: 'Customer',
          };
          await step('联系人', change.createContact, { input: contact });
        }
        // Whoever asked for the customer offers the contact and the address, too.
        const whole = route.params?.callback && (await change.customer.peek({ id: customer.id }));
        // What was fetched is spread over the customer from the answer and wins. Without a
        // callback in the route nothing is fetched, and spreading undefined adds nothing.
        return {
          createCustomer: { ...answer.createCustomer, customer: { ...customer, ...whole?.customer } },
        };
      },
      success: '创建成功',
      // The draft is cleared first, so the next new customer starts empty. With a `notice` the
      // caller isn't told of the customer.
      callback: ({ createCustomer }, notice) => {
        dispatch(customerFormDraft.customerFormClearDraft());
        if (!notice) paramsOf<'CreateCustomer'>(route).callback?.(createCustomer.customer);
      },
    });

    // A sending of its own, without form or draft: a scan fills in fields and creates no customer.
    const { submit: scan } = useSubmit({
      busy: '上传中...',
      doubt: false,
      send: ({ uri }: Picture) => {
        const image = new Upload(uri, 'scanImage.jpg', 'image/jpeg');
        return change.scanCustomer({ variables: { input: { image } } });
      },
      callback: ({ scanCustomer: card }) => {
        // The comma separates name, phone and address below, so commas within a part are replaced
        // by blanks: '金城路,358号' stays one part as '金城路 358号'. A missing part becomes an empty
        // string.
        const parts = [card.name, card.phone, card.address].map((part) => part?.replace(/[,，]/g, ' ') ?? '');
        const values = detectedIn(parts.join(','));
        // If nothing is recognised, the form stays as it was, fax and email included.
        if (!values) return;
        // Fax and email don't pass through the detection but are taken over as they are, with null
        // turned into undefined.
        form.setFieldsValue({ ...values, fax: card.fax ?? undefined, email: card.email ?? undefined });
      },
    });

    const Fields = createFormElement(form, customerFields);
    return (
      <>
        <FormScreen
          title="创建客户"
          headerRight={
            <TextButton title="名片识别" onPress={() => showImagePicker((card) => void scan(card))} />
          }
          submit={submit}
          submitting={submitting}
          onLeave={keepDraft}
        >
          <Fields autoDetect={() => setDetecting(true)} fields={ownFields} hidden={['billingInterval']} />
        </FormScreen>
        <DuplicateWarning form={form} own={made?.id} submitting={submitting} />
        {detecting && <DetectDialog onDetect={form.setFieldsValue} onClose={() => setDetecting(false)} />}
      </>
    );
  },
);
