import { useRef, useState } from 'react';
import { SearchSelectField } from '@/Components/Pickers/SearchSelectField';
import type { tagOptions } from '@/Data/tagOptions';
import type { Data } from '@/Data/withData';
import type { Input } from '../defineForm';
import { pagedOptions } from '../queryOptions';
import { namedOption } from '../recordOptions';

type Tags = Data<[ReturnType<typeof tagOptions<'tags'>>]>['tags'];
type Tag = { value: string; label: string };
type Props = Input<readonly Tag[] | null | undefined> & { tags: Tags };

/** For a `SearchSelectField` whose searched text becomes a further choice, when no record has it. */
export function useTypedChoices(onChange: (chosen: readonly Tag[]) => void) {
  const [created, setCreated] = useState<readonly Tag[]>([]);
  const justCreated = useRef<readonly Tag[]>([]);
  return {
    created,
    createMode: true,
    onCreate: (text: string) => {
      justCreated.current = [{ value: text, label: text }];
      setCreated([...justCreated.current, ...created]);
    },
    onChange: (ticked: readonly Tag[]) => {
      onChange([...ticked, ...justCreated.current]);
      justCreated.current = [];
    },
  };
}

/** Tags of one kind. A text that none of them has becomes a tag when the record is saved: tags are sent by their names. */
export function TagField({ tags, ...input }: Props) {
  const { created, ...typed } = useTypedChoices(input.onChange);
  const [search, setSearch] = useState('');
  const list = pagedOptions(tags, 'tags', namedOption, 'pyNameCont');
  const found = created.filter(({ label }) => label.includes(search));

  return (
    <SearchSelectField<Tag>
      {...input}
      {...list}
      {...typed}
      search
      optionsData={list.optionsData && [...found, ...list.optionsData]}
      onChangeText={(text) => {
        setSearch(text);
        list.onChangeText?.(text);
      }}
    />
  );
}
