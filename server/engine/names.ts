/** Words as the contract spells them: `batchCloths`, `batch_cloths`, `BatchCloth`. */

export const lowerFirst = (name: string) => name.charAt(0).toLowerCase() + name.slice(1);
export const upperFirst = (name: string) => name.charAt(0).toUpperCase() + name.slice(1);
export const camelCase = (name: string) =>
  name.replace(/_(\w)/g, (_, letter: string) => letter.toUpperCase());
export const snakeCase = (name: string) => name.replace(/[A-Z]/g, (letter) => `_${letter.toLowerCase()}`);

export function singular(name: string) {
  if (name.endsWith('ies')) return `${name.slice(0, -3)}y`;
  if (/(ss|us|x|ch|sh)es$/.test(name)) return name.slice(0, -2);
  return /[^su]s$/.test(name) ? name.slice(0, -1) : name;
}

/** The first character of each letter of the alphabet in the dictionary's order of pinyin. */
const firsts = '阿八嚓咑妸发旮哈丌咔垃呣拏噢妑七呥仨他屲夕丫帀';
const letters = 'ABCDEFGHJKLMNOPQRSTWXYZ';
const collator = new Intl.Collator('zh-CN');
const known = new Map<string, string>();

function initial(character: string) {
  if (!/\p{Script=Han}/u.test(character)) return character.toUpperCase();
  let found = known.get(character);
  if (!found) {
    let index = 0;
    while (index + 1 < firsts.length && collator.compare(character, firsts[index + 1]) >= 0) index++;
    found = letters[index];
    known.set(character, found);
  }
  return found;
}

/** 张三 → ZS, as people type it to find a name. */
export const initials = (text: string) => Array.from(text, initial).join('');
