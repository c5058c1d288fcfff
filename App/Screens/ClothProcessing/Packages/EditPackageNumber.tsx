/*
 * A form with one field that sends a package's new number, or simply closes when the number is the
 * same as before.
 */
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { updatePackageNumber } from '@/Screens/BatchCloths/changeQueries';
import { leave, paramsOf } from '@/Store/navigation';
import { packageNumberField } from './packageForm';

type Values = { packageNumber: string };

/**
 * Five digits are also the most that the field's own pattern accepts.
 */
const fields = defineForm<Values>()({ fields: [{ ...packageNumberField, type: 'digits', maxLength: 5 }] });

/** Gives a package another number. */
export const EditPackageNumber = withData(
  [updatePackageNumber],
  function EditPackageNumber({ updatePackageNumber, route }) {
    const { id, packageNumber } = paramsOf<'EditPackageNumber'>(route);
    // A package without a number leaves the field empty.
    const form = useForm<Values>({ packageNumber: packageNumber?.toString() });
    const sending = useSubmit({
      form,
      check: ({ packageNumber: typed }) => {
        // Compared as numbers, so 007 typed for package 7 counts as unchanged: the screen closes,
        // and false stops the submit before any request.
        if (Number(typed) !== packageNumber) return true;
        leave(route.key);
        return false;
      },
      send: ({ packageNumber }) =>
        updatePackageNumber({ variables: { input: { id, number: Number(packageNumber) } } }),
      success: '更新成功',
      doubt: false,
    });
    return <FormScreen title="编辑" fields={fields} {...sending} />;
  },
);
