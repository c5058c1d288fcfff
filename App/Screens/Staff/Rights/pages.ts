import { fromJson } from '@/Utilities/fromJson';

export type Side = 'app' | 'web';

type Pages = Readonly<Record<string, readonly { route: string; text: string }[] | undefined>>;

/** All pages by group; the server keeps them as a JSON text. */
export const pagesOf = (text: string | null | undefined): Pages => fromJson(text) ?? {};

/** The groups of pages, in the order in which they stand here. */
export const modules: Record<Side, readonly (readonly [group: string, title: string])[]> = {
  app: [
    ['storage', '仓库模块'],
    ['order', '销售模块'],
    ['produce', '生产模块'],
    ['finance', '财务模块'],
    ['sample', '样品模块'],
    ['customer', '通讯录模块'],
    ['mine', '我的模块'],
    ['purchase', '采购模块'],
  ],
  web: [
    ['auditCenter', '审核模块'],
    ['storage', '仓库模块'],
    ['seller', '销售模块'],
    ['finance', '财务模块'],
    ['production', '产品模块'],
    ['information', '资料模块'],
    ['produce', '生产模块'],
    ['data', '数据魔方'],
    ['manage', '管理模块'],
    ['sample', '样品模块'],
    ['purchase', '采购模块'],
  ],
};
