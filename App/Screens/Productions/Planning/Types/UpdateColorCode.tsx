/*
 * One screen for two corrections: the code of a colour, or the code that a factory gives a
 * pattern. The route's parameters decide which, and that choice is made twice in step with each
 * other: it hides the field that doesn't apply and picks the mutation to send.
 */
import { withData } from '@/Data/withData';
import { defineForm } from '@/Forms/defineForm';
import { FormScreen } from '@/Forms/FormScreen';
import { useForm } from '@/Forms/useForm';
import { useSubmit } from '@/Forms/useSubmit';
import { updateColor, updateFactoryPatternColor } from '@/Screens/Products/colorQueries';
import { paramsOf } from '@/Store/navigation';

/**
 * Here color is text, the factory's code for a pattern, and code belongs to the colour.
 */
type Values = { code?: string; color?: string };

const codeFields = defineForm<Values>()({
  fields: [
    { name: 'code', label: '色号', required: true },
    { name: 'color', label: '工厂花号', required: true },
  ],
});

/** Corrects the code of a colour, or what a factory calls a pattern. */
export const UpdateColorCode = withData(
  [updateColor, updateFactoryPatternColor],
  function UpdateColorCode({ updateColor, updateFactoryPatternColor, route }) {
    const { color, factoryPatternColor } = paramsOf<'UpdateColorCode'>(route);
    const form = useForm<Values>({ code: color?.code, color: factoryPatternColor?.code });
    const sending = useSubmit({
      form,
      send: async ({ code, color: factoryCode }) => {
        // An unchanged code sends no request. The assertion on code holds because its field is
        // shown and required whenever a colour was given.
        if (color && code !== color.code)
          await updateColor({ variables: { input: { id: color.id, code: code! } } });
        // A colour goes first: if both records came along, the pattern's code stays as it is.
        if (!color && factoryPatternColor && factoryCode !== factoryPatternColor.code) {
          const input = { id: factoryPatternColor.id, code: factoryCode! };
          await updateFactoryPatternColor({ variables: { input } });
        }
      },
      doubt: false,
      success: '更新成功',
    });
    return (
      <FormScreen
        title="更新产品"
        action="更新产品"
        fields={codeFields}
        host={{ hidden: [color ? 'color' : 'code'] }}
        {...sending}
      />
    );
  },
);
