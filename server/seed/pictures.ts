import type { Company } from '../engine/company.ts';
import { add } from './dice.ts';

/** A cloth that the server draws from the picture's name. */
export const picture = (company: Company, weave: string, motif: string, ground: string, figure = 'ffffff') =>
  add(company, 'Attachment', { url: `/files/cloth-${weave}-${motif}-${ground}-${figure}.png` }).id;
