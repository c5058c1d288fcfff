import { countries } from './countries';
import { type Region, regions } from './regions';

type CustomerInfo = {
  name?: string;
  phone?: string;
  areaType: 'domestic' | 'foreign';
  country?: string;
  /** Province, city and district, as far as they were found. */
  inBorderAddress?: (string | undefined)[];
  street?: string;
};

/** No contact is longer; what is pasted by mistake may be. */
const LONGEST = 1000;
const phoneNumber = /(?:\+?86)?1[3-9]\d{9}|0\d{2,3}-?\d{7,8}/;
/** Shops and chats copy addresses with what each part is: "收货人：张三". */
const labels =
  /(?:收[货件]人|姓名|联系人|(?:联系|手机)?电话|手机号?码?|所在地区|(?:详细|收[货件])?地址)[:：]/g;

/** Blanks part English words and nothing else: Chinese is copied with any, and phone numbers are written with them. */
const withoutBlanks = (text: string) =>
  text.replace(/\s+/g, (blanks, at: number) => {
    const around = `${text[at - 1] ?? ''} ${text[at + blanks.length] ?? ''}`;
    return /^[a-z.&] [a-z\d&]$|^\d [a-z]$/i.test(around) ? ' ' : '';
  });

/** Name, phone and address stand between commas. Without any, the phone number parts the name from the address. */
function split(text: string): (string | undefined)[] {
  const tidy = withoutBlanks(text.slice(0, LONGEST)).replace(labels, '').replaceAll('，', ',');
  const phone = tidy.includes(',') ? undefined : phoneNumber.exec(tidy);
  if (!phone) return tidy.split(',');
  return [tidy.slice(0, phone.index).trim(), phone[0], tidy.slice(phone.index + phone[0].length)];
}

type Found<Place> = { place: Place; start: number; end: number };

/** People write 广西 for 广西壮族自治区 and 天河 for 天河区, but never 泾 for 泾县. */
const shortName = (name: string) =>
  /^(.{2,}?)(?:(?:壮族|回族|维吾尔)?自治区|特别行政区|[省市区县])$/.exec(name)?.[1] ?? name;

/** 北京东路 is a street and not in Beijing. */
const isStreet = /^[东南西北中]*[大一二三]?[路街道]/;

/** The place that the text names first from there on; of those that begin alike, the longest. */
function find<Place extends { value: string }>(
  places: readonly Place[],
  text: string,
  from = 0,
): Found<Place> | undefined {
  let found: Found<Place> | undefined;
  for (const place of places) {
    const short = shortName(place.value);
    const start = short.length < 2 ? -1 : text.indexOf(short, from);
    if (start < 0) continue;
    const end = start + (text.startsWith(place.value, start) ? place.value : short).length;
    if (end - start < place.value.length && isStreet.test(text.slice(end, end + 6))) continue;
    if (!found || start < found.start || (start === found.start && end > found.end))
      found = { place, start, end };
  }
  return found;
}

/** What the address names inside a province. Many name a district or a county town without its city. */
function findInside(province: Found<Region>, address: string) {
  const cities = province.place.children ?? [];
  const city = find(cities, address, province.end);
  const areas = city ? city.place.children : cities.flatMap(({ children = [] }) => children);
  const area = find(areas ?? [], address, city?.end ?? province.end);
  const cityOfArea = cities.find(({ children }) => area && children?.includes(area.place));
  return {
    start: province.start,
    names: [province.place.value, (city?.place ?? cityOfArea)?.value, area?.place.value],
    street: address.slice((area ?? city ?? province).end),
  };
}

/** Reads a pasted contact: "张三，13000000000，广东省广州市天河区体育西路1号". */
export function detectCustomerInfo(text: string): CustomerInfo {
  const [name, phone, address = ''] = split(text);
  const country = find(countries, address);
  const domestic = regions
    .flatMap((province) => find([province], address) ?? [])
    .map((province) => findInside(province, address))
    .reduce<ReturnType<typeof findInside> | undefined>(
      (best, next) =>
        best && best.names.filter(Boolean).length >= next.names.filter(Boolean).length ? best : next,
      undefined,
    );

  if (country && (!domestic || country.start < domestic.start))
    return {
      name,
      phone,
      areaType: 'foreign',
      country: country.place.value,
      street: address.slice(country.end),
    };
  return {
    name,
    phone,
    areaType: 'domestic',
    country: country?.place.value,
    inBorderAddress: domestic?.names,
    street: domestic?.street,
  };
}
