/*
 * Offers the viewer's own company and those of the other roles as rows, with the one from the
 * session checked. A choice goes through the session first, then through a refetch of the staff
 * data, and only a changed company in that answer clears carts, drafts and printer. The screen
 * closes itself at the end, unless the refetch failed.
 */
import { useEffect, useState } from 'react';
import { ScrollView, View } from 'react-native';
import { ListFailedView } from '@/Components/Lists/ListFailedView';
import { LoadingOverlay } from '@/Components/LoadingOverlay';
import { OptionRow } from '@/Components/OptionRow';
import { fetchCurrentStaffForCompanySetting } from '@/Data/currentStaffQueries';
import { roleTypeQuery } from '@/Data/enumQueries';
import { readSession, switchCompany } from '@/Data/session';
import { withData } from '@/Data/withData';
import { unlinkDevice } from '@/Scanning/Devices/linkedDevice';
import { clearDrafts } from '@/Store/Drafts/clearDrafts';
import { leave } from '@/Store/navigation';
import printSetting from '@/Store/printSetting';
import shoppingCart from '@/Store/shoppingCart';
import { useAppDispatch } from '@/Store/store';
import FormScreenStyles from '@/Theme/FormScreenStyles';
import { typeToLabel } from '@/Utilities/labels';

/** Lets a person with roles in several companies choose the one to work for. */
export const SwitchCompany = withData(
  [fetchCurrentStaffForCompanySetting, roleTypeQuery],
  function SwitchCompany({ route, currentStaffForCompanySetting: staff, roleTypeQuery }) {
    const [chosen, setChosen] = useState<string>();
    const dispatch = useAppDispatch();
    useEffect(() => {
      void readSession().then(({ companyId }) => setChosen(companyId));
    }, []);

    const { viewer } = staff;
    const roles = roleTypeQuery.__type?.enumValues ?? [];
    // Stays undefined until a viewer with a company has arrived. Other roles without a company
    // give no row. Their key is the role's id, since two roles may belong to the same company.
    const rows = viewer?.company && [
      {
        key: viewer.company.id,
        company: viewer.company,
        role: roles.find(({ name }) => name === viewer.role?.name)?.description ?? '',
      },
      ...viewer.otherRoles.flatMap(({ id, company, builtInNameLabel }) =>
        company ? [{ key: id, company, role: typeToLabel(builtInNameLabel) }] : [],
      ),
    ];

    const choose = async (companyId: string) => {
      // Until the session has been read `chosen` is undefined, so no row counts as the present
      // one.
      if (companyId === chosen) return;
      await switchCompany(companyId);
      const answer = await staff.refetch().catch(() => undefined);
      // The screen says so and offers to ask again.
      if (!answer) return;
      // `viewer` is still the one from before the switch, as this closure belongs to the earlier
      // render. The two ids can therefore be compared after the refetch.
      if (answer.viewer?.company?.id !== viewer?.company?.id) {
        // What was begun for one company must not end up at another.
        dispatch(shoppingCart.removeAllItems());
        dispatch(shoppingCart.removeAllOfferItems());
        dispatch(shoppingCart.removeAllPurchaseItems());
        dispatch(shoppingCart.removeAllShipmentItems());
        dispatch(printSetting.printSettingSuccess({ offerInvoiceTitle: null }));
        dispatch(clearDrafts());
        await unlinkDevice();
      }
      leave(route.key);
    };

    // With no rows and nothing loading there is nothing to choose from, so a retry is offered.
    // During the first load the empty list stays under the overlay.
    if (!rows && !staff.loading)
      return <ListFailedView error={staff.error} onRetry={() => staff.refetch()} />;
    return (
      <View style={FormScreenStyles.container}>
        <ScrollView>
          {rows?.map(({ key, company, role }) => (
            <OptionRow
              key={key}
              label={`${company.name} - ${role}`}
              checked={company.id === chosen}
              onPress={() => choose(company.id)}
            />
          ))}
        </ScrollView>
        <LoadingOverlay loading={staff.loading} />
      </View>
    );
  },
);
