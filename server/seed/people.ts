/*
 * Makes up contacts with a name, a mobile number and a position for any owner row, and lends its
 * number maker to other seeders.
 */
import type { Company } from '../engine/company.ts';
import type { Row } from '../engine/records.ts';
import { add, type Dice } from './dice.ts';

const surnames = Array.from('王李张刘陈杨赵黄周吴徐孙胡朱高林何郭马罗');
const givens = '伟 芳 娜 敏 静 磊 洋 勇 艳 杰 娟 涛 明 霞 秀兰 建华 志远 晓燕 国强'.split(' ');
const titles = ['采购经理', '采购员', '跟单', '老板', '财务'];

/**
 * Two fixed digits, one drawn digit and eight more make eleven in all. Starting at 10,000,000
 * keeps the last part at eight digits.
 */
export const mobile = (chance: Dice) => `13${chance.between(0, 9)}${chance.between(10_000_000, 99_999_999)}`;

/** Somebody to call at a customer, a factory or a supplier. */
export function addContact(company: Company, chance: Dice, owner: Row) {
  const positions = company.all('CompaniesPosition');
  // The positions are created when none exist yet, so later contacts share them instead of adding
  // them again.
  const companiesPositionId = chance.one(
    positions.length ? positions : titles.map((name) => add(company, 'CompaniesPosition', { name })),
  ).id;
  return add(company, 'Contact', {
    name: chance.one(surnames) + chance.one(givens),
    mobile: mobile(chance),
    companiesPositionId,
    createdAt: owner.createdAt,
    contactableId: owner.id,
    contactableType: owner.__typename,
  });
}
