import { createHmac, randomBytes, randomInt, timingSafeEqual } from 'node:crypto';

export type Claims = { sub: string; kind: 'access' | 'refresh'; exp: number; jti: string };

const minutes = 60_000;
const days = 24 * 60 * minutes;

const encode = (value: string) => Buffer.from(value).toString('base64url');
const head = encode(JSON.stringify({ alg: 'HS256', typ: 'JWT' }));

/** Who is signed in: signed tokens that expire or are given up, and the codes sent by SMS. */
export class Sessions {
  /** Lifetimes in milliseconds. */
  readonly lifetime = { access: 7 * days, refresh: 30 * days, code: 5 * minutes };
  /** Delivers the code; the local server writes it to its log. */
  sms: (mobile: string, code: string) => void = () => {};
  #key: Uint8Array;
  readonly #codes = new Map<string, { code: string; until: number; tries: number }>();
  readonly #ended = new Set<string>();

  constructor(key: Uint8Array = randomBytes(32)) {
    this.#key = key;
  }

  sendCode(mobile: string) {
    const code = String(randomInt(1_000_000)).padStart(6, '0');
    this.#codes.set(mobile, { code, until: Date.now() + this.lifetime.code, tries: 5 });
    this.sms(mobile, code);
  }

  codeFor(mobile: string) {
    return this.#codes.get(mobile)?.code;
  }

  /** A code serves once, and only for who doesn't guess it. */
  takeCode(mobile: string, code: string) {
    const sent = this.#codes.get(mobile);
    if (!sent) return false;
    const isRight = sent.code === code && sent.until >= Date.now();
    sent.tries -= 1;
    if (isRight || !sent.tries) this.#codes.delete(mobile);
    return isRight;
  }

  open(employeeId: string) {
    return { jwtToken: this.#sign(employeeId, 'access'), refreshToken: this.#sign(employeeId, 'refresh') };
  }

  #sign(sub: string, kind: Claims['kind']) {
    const jti = randomBytes(9).toString('base64url');
    const claims: Claims = { sub, kind, exp: (Date.now() + this.lifetime[kind]) / 1000, jti };
    const text = `${head}.${encode(JSON.stringify(claims))}`;
    return `${text}.${this.#signature(text)}`;
  }

  #signature(text: string) {
    return createHmac('sha256', this.#key).update(text).digest('base64url');
  }

  /** The staff member that a token stands for, or undefined when it is no longer good. */
  read(token: string, kind: Claims['kind']) {
    const [header, body, signature = ''] = token.split('.');
    const wanted = Buffer.from(this.#signature(`${header}.${body}`));
    const given = Buffer.from(signature);
    if (given.length !== wanted.length || !timingSafeEqual(given, wanted)) return undefined;
    const claims: Claims = JSON.parse(Buffer.from(body, 'base64url').toString());
    const good = claims.kind === kind && claims.exp * 1000 > Date.now() && !this.#ended.has(claims.jti);
    return good ? claims : undefined;
  }

  end({ jti }: Claims) {
    this.#ended.add(jti);
  }

  /** No token given out so far is good any longer. */
  endAll() {
    this.#key = randomBytes(32);
  }
}
