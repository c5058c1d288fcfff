import { camelCase } from '../engine/names.ts';
import type { Rules } from '../engine/rules.ts';

export const shared: Rules = {
  'Mutation.createAttachment': ({ file, files, attachableType, attachableId, attribute }, company) => {
    const attachments = (files ?? [file]).map((each: any) => company.keep(each));
    const owner = company.need(attachableType, attachableId);
    const list = company.shape.relation(attachableType, camelCase(attribute));
    if (list?.key) {
      const ids = attachments.map(({ id }: { id: string }) => id);
      company.records.put({
        ...owner,
        [list.key]: list.many ? [...(owner[list.key] ?? []), ...ids] : ids[0],
      });
    }
    return { attachment: attachments[0], attachments };
  },
};
