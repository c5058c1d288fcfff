/** Asked before a shipment is sent again whose answer was lost. */
export const perhapsMade = {
  title: '出仓单可能已经创建',
  message: '上次提交后没有收到服务器的答复。请先到出仓单列表确认，以免重复发货。',
  confirm: '仍要提交',
};
