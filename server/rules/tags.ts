import { lowerFirst, singular, snakeCase } from '../engine/names.ts';
import type { Rules } from '../engine/rules.ts';

export const tags: Rules = {
  /** A name typed under `Order.factoryAttentions` is a tag of the kind `factory_attention`, under `Order.tags` of `order`. */
  'new Tag': ({ place, tagType }, company) => {
    if (!place) return { tagType };
    const [owner, field] = place.split('.');
    const kind = snakeCase(singular(field));
    return {
      tagType: company.shape.enumValues('TagType').includes(kind) ? kind : snakeCase(lowerFirst(owner)),
    };
  },
  /** Tags don't lie below each other here. */
  'Tag?parentIdBlank': () => true,

  'PropertyValue.name': ({ propertyId, name }, company) =>
    name ?? company.find('Property', propertyId)?.name ?? '',
};
