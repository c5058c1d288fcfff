/*
 * Brings a customer who is already stored into line with corrected form input. It compares the
 * input sent before with the present one, updates the customer's own fields, then treats the
 * address apart, and answers in the shape of the creation's result so that the caller can go on as
 * if just created.
 */
import type { CreateCustomerInput, CreateCustomerMutation } from '@/Data/generated/graphql';
import { useData } from '@/Data/withData';
import { changesIn } from '@/Forms/merging';
import { createAddress, deleteAddress, updateAddress } from '../contactQueries';
import { updateCustomer } from '../queries';

type Made = CreateCustomerMutation;
type Customer = NonNullable<Made['createCustomer']['customer']>;
type Sent = { input: CreateCustomerInput };

/**
 * Spread beneath the new address in an update, so that a part which that address lacks is still
 * sent, with the value from here.
 */
const nowhere = { country: '', province: '', city: '', area: '' };

/** Sends what the user corrects of a new customer who is stored already, as where his contact was refused. */
export function useCustomerMending() {
  const change = useData([updateCustomer, createAddress, updateAddress, deleteAddress], {});

  // Stored and entered address decide together: both mean an update, only a stored one a deletion,
  // only an entered one a creation, and neither means no request.
  async function mendAddress({ id, addresses: [stored] }: Customer, sent: Sent) {
    const [address] = sent.input.addresses ?? [];
    if (stored && address) {
      // The id stands last so that the stored address is the one changed, whatever the entered one
      // holds.
      await change.updateAddress({ variables: { input: { ...nowhere, ...address, id: stored.id } } });
    } else if (stored) {
      await change.deleteAddress({ variables: { input: { id: stored.id } } });
    } else if (address) {
      const owner = { addressableId: id, addressableType: 'Customer' };
      const answer = await change.createAddress({ variables: { input: { ...address, ...owner } } });
      return answer.createAddress?.address;
    }
    // After an update this is the stored record as it was read before; after a deletion it is
    // undefined.
    return address && stored;
  }

  return async (made: Made, before: Sent, now: Sent): Promise<Made> => {
    const customer = made.createCustomer.customer!;
    // Channel, credit line and addresses are taken out so that changes holds only what
    // updateCustomer is to receive.
    const { addresses, channel, creditLine, ...changes } = changesIn(before.input, now.input);
    // Thrown before the first request, so a refused correction leaves nothing half changed.
    if (channel !== undefined || creditLine !== undefined)
      throw new Error('销售渠道和信用额度请恢复原值，再到客户详情修改');
    if (Object.keys(changes).length)
      await change.updateCustomer({ variables: { input: { ...changes, id: customer.id } } });
    // An unchanged address needs no request, and the creation's result is handed back as it came.
    if (addresses === undefined) return made;
    const address = await mendAddress(customer, now);
    return {
      createCustomer: {
        ...made.createCustomer,
        customer: { ...customer, addresses: address ? [address] : [] },
      },
    };
  };
}
