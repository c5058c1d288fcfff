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

/** Tags of one kind. A text that none of them has becomes a tag when the record is saved: tags are sent by their names. */
export function TagField({ tags, ...input }: Props) {
  const [created, setCreated] = useState<readonly Tag[]>([]);
  const [search, setSearch] = useState('');
  const justCreated = useRef<readonly Tag[]>([]);
  const list = pagedOptions(tags, 'tags', namedOption, 'pyNameCont');
  const found = created.filter(({ label }) => label.includes(search));

  return (
    <SearchSelectField<Tag>
      {...input}
      {...list}
      search
      createMode
      optionsData={list.optionsData && [...found, ...list.optionsData]}
      onChangeText={(text) => {
        setSearch(text);
        list.onChangeText?.(text);
      }}
      onCreate={(text) => {
        justCreated.current = [{ value: text, label: text }];
        setCreated([...justCreated.current, ...created]);
      }}
      onChange={(ticked) => {
        input.onChange([...ticked, ...justCreated.current]);
        justCreated.current = [];
      }}
    />
  );
}
