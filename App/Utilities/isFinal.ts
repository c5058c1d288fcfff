/** Whether a word on a button means that something goes for good. Such words are red, wherever they stand. */
export const isFinal = (label: string) => /^(确[认定])?(批量)?(作废|删除)/.test(label);
