/*
 * Turns a short field definition into one that can be drawn and checked. `wholeField` fills in the
 * label, the placeholder, the rules and the `render` once per definition object and keeps the
 * result. Unless a definition brings its own `render`, its `type` picks an entry from the table
 * `draws`, which hands the form's input to the matching component. People and tags are fetched by
 * small components of their own, because their queries need hooks; the other entries work with
 * what the drawing brings.
 */
import type { ComponentProps, ReactNode } from 'react';
import { DateField } from '@/Components/Dates/DateField';
import { IconButton } from '@/Components/IconButton';
import { CheckField } from '@/Components/Inputs/CheckField';
import { OptionButtonsField } from '@/Components/Inputs/OptionButtonsField';
import { TextInputField } from '@/Components/Inputs/TextInputField';
import { ToggleField } from '@/Components/Inputs/ToggleField';
import { MemberSelectField } from '@/Components/Members/MemberSelectField';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import { SelectField } from '@/Components/Pickers/SelectField';
import { ImagePickerField } from '@/Components/Pictures/ImagePickerField';
import type { TagType } from '@/Data/generated/graphql';
import type { QueryWrapper } from '@/Data/query';
import { tagOptions } from '@/Data/tagOptions';
import { useData } from '@/Data/withData';
import { employeesGrouped } from '@/Screens/Staff/queries';
import { opens } from '@/Store/navigation';
import { useNewest } from '@/Utilities/useNewest';
import type { Field, Input } from './defineForm';
import { notNegative } from './fields/notNegative';
import { isNotTooLarge, isWhole } from './fields/numberRules';
import { TagField } from './fields/TagField';
import type { Rule } from './form';
import { groupedPeople } from './queryOptions';
import { namedOption } from './recordOptions';

type Drawing = { field: any; input: Input<any> };
type Type = NonNullable<Field['type']>;

type PeopleProps = Input<any> & { of?: QueryWrapper; by?: string; creator?: string; checkMode?: boolean };

/** People of one kind, whom the field itself asks for. */
function PeopleField({ of = employeesGrouped, by, creator, ...input }: PeopleProps) {
  const { [of.property]: list } = useData([of], {}) as Record<string, any>;
  // A getter and not the value itself: the callback below runs after later renders and must see
  // what the field holds by then.
  const held = useNewest(() => input.value);
  // Without a `creator` no button is drawn, so nothing calls this. The choice is compared by
  // identity: if A was held at the start and B has been picked since, the new person is dropped
  // and B stays.
  const create = opens(creator ?? '', () => {
    const before = held();
    const callback = (made: { id: string; name: string }) => {
      // Who doesn't wait for a slow answer and chooses another, keeps that one.
      if (held() === before) input.onChange(namedOption(made));
    };
    return { callback };
  });
  return (
    <MemberSelectField
      {...input}
      {...groupedPeople(list, of.property, by)}
      needClear={!input.required && !input.disabled}
      extraLabel={
        !!creator && (
          <IconButton
            name="ios-add-circle-outline"
            size={20}
            label={`新建${input.label ?? ''}`}
            disabled={input.disabled}
            onPress={create}
          />
        )
      }
    />
  );
}

/** The same for tags. */
function TagsField({ of, ...input }: Input<any> & { of: TagType }) {
  const { tags } = useData([tagOptions('tags', of)], {});
  return <TagField {...input} tags={tags} />;
}

/** A list, or the properties of a select field. */
function offered({ field, ...drawing }: Drawing): { optionsData?: any } {
  // A function gets the drawing without `field`, so options can depend on the form. A list, or
  // nothing, is wrapped as `optionsData`; another object passes through as properties of the
  // select field.
  const given = typeof field.options === 'function' ? field.options(drawing) : field.options;
  return !given || Array.isArray(given) ? { optionsData: given } : given;
}

/**
 * The first call fixes the keyboard for a type, the second draws. `props` come after `input` and
 * so win over it. A unit may be a function too, so that it can follow other fields.
 */
const typed =
  (props: Pick<ComponentProps<typeof TextInputField>, 'keyboardType' | 'numericType' | 'multiline'> = {}) =>
  ({ input, field, ...drawing }: Drawing) => (
    <TextInputField
      {...input}
      {...props}
      unit={typeof field.unit === 'function' ? field.unit(drawing) : field.unit}
      maxLength={field.maxLength}
    />
  );

/** Beside its label, such a text would be cut off on a phone. */
const isLong = (text?: string) => !!text && text.length > 14;

/**
 * The `Record` over `Type` makes the compiler ask for an entry here whenever a field type is
 * added.
 */
const draws: Record<Type, (drawing: Drawing) => ReactNode> = {
  text: typed(),
  number: typed({ keyboardType: 'numeric' }),
  digits: typed({ keyboardType: 'number-pad' }),
  code: typed({ keyboardType: 'numeric', numericType: 'mobile' }),
  phone: typed({ keyboardType: 'phone-pad', numericType: 'mobile' }),
  note: typed({ multiline: true }),
  switch: ({ input }) => <ToggleField {...input} />,
  tick: ({ input }) => <CheckField {...input} />,
  date: ({ input }) => <DateField {...input} mode="date" />,
  datetime: ({ input }) => <DateField {...input} mode="datetime" />,
  // What `offered` returns is spread after `input`, so options given as an object can override the
  // input and the layout, but not the clear button or the icon.
  choice: (drawing) => {
    const { required, disabled } = drawing.input;
    return (
      <SelectField
        {...drawing.input}
        filedStyle={isLong(drawing.input.value?.label) ? 'vertical' : 'horizontal'}
        {...offered(drawing)}
        needClear={!required && !disabled}
        rightIcon={!disabled}
      />
    );
  },
  buttons: (drawing) => {
    const { value: held } = drawing.input;
    // While the options are undefined, the held choice stands in as the only button, so that the
    // field isn't empty.
    const { optionsData: data = held && [held] } = offered(drawing);
    // A draft, a record or a caller may call the same choice by another name.
    const chosen = data?.find(({ value }: { value: unknown }) => value === held?.value);
    // A disabled field shows just the chosen button. If the held value is not among the options,
    // all of them stay visible.
    const { disabled } = drawing.input;
    return (
      <OptionButtonsField
        {...drawing.input}
        data={disabled && chosen ? [chosen] : data}
        value={chosen ?? held}
      />
    );
  },
  choices: (drawing) => <SearchSelectField search {...drawing.input} {...offered(drawing)} />,
  // A field without `of` passes undefined here, so the default of `PeopleField` applies and
  // employees are offered.
  person: ({ input, field }) => (
    <PeopleField {...input} of={field.of} by={field.by} creator={field.creator} />
  ),
  people: ({ input, field }) => <PeopleField {...input} of={field.of} by={field.by} checkMode />,
  tags: ({ input, field }) => <TagsField {...input} of={field.of} />,
  pictures: ({ input, field }) => (
    <ImagePickerField {...input} hideBorder maxFiles={field.maxFiles} mainImage={field.mainImage} />
  ),
};

/**
 * These types are typed in and ask with 请填写; the others are picked from something and ask with
 * 请选择.
 */
const written: readonly Type[] = ['text', 'number', 'digits', 'code', 'phone', 'note'];

export type WholeField = Field & { render: (drawing: any) => ReactNode };

/**
 * Keyed by the definition object itself, so an entry can go when its definition does. A definition
 * built anew on each render would miss this cache every time, and one changed after its first use
 * would keep its old result.
 */
const whole = new WeakMap<Field, WholeField>();

/**
 * The field as `createFormElement` draws and checks it, with all that its definition may leave out. Always the same for
 * a field.
 */
export function wholeField(field: Field): WholeField {
  const known = whole.get(field) ?? complete(field);
  whole.set(field, known);
  return known;
}

function complete(field: Field): WholeField {
  const { type = 'text', title, label = title, required, rules = [] } = field;
  const isPlain = !field.render;
  // A number labelled 单价 asks 请填写单价, a date labelled 交期 asks 请选择交期.
  const request = `${written.includes(type) ? '请填写' : '请选择'}${label ?? ''}`;
  // A field with its own `render` gets no placeholder unless it names one; its message for a
  // missing value still falls back to `request`.
  const placeholder = field.placeholder ?? (isPlain ? request : undefined);
  // A string in `required` is itself the message. `true` takes the placeholder, so hint and error
  // read alike.
  const must: Rule[] = required
    ? [{ required: true, message: typeof required === 'string' ? required : (placeholder ?? request) }]
    : [];
  // Whole, not negative and not too large: these come after the field's own rules.
  const last: readonly Rule[] =
    type === 'digits' ? [isWhole, notNegative, isNotTooLarge].map((rule) => rule(label ?? '')) : [];
  // The spread comes first so that the completed members replace the raw ones. Rules given as a
  // function stay one, since they need the form; either way the order is required, own, digits.
  return {
    ...field,
    placeholder,
    rules:
      typeof rules === 'function'
        ? (form: any) => [...must, ...rules(form), ...last]
        : [...must, ...(rules as Rule[]), ...last],
    render: (drawing: Drawing) => ((field.render as typeof draws.text) ?? draws[type])(drawing),
  } as WholeField;
}
