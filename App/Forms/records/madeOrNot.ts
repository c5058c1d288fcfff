// Nobody knows whether a new record has been made: the user looks at its list before he sends it again.

/** Asked after a lost answer. `harm`: what a second one would do. */
export const perhapsMade = (record: string, harm: string, list = `${record}列表`) => ({
  title: `${record}可能已经创建`,
  message: `上次提交后没有收到服务器的答复。请先到${list}确认，以免${harm}。`,
  confirm: '仍要提交',
});

/** For an answer without the record that it promised. */
export const nothingReturned = (record: string, list = `${record}列表`) =>
  new Error(`服务器没有返回新${record}，请先到${list}确认，再重新提交`);
