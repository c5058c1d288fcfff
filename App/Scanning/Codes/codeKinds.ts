import { parseCode } from './parseCode';

type Kind = {
  /** What the server knows the record by; undefined when the text is no such code, or not yet a whole one. */
  idIn: (text: string) => string | undefined;
  /** What the user is told when the server knows no such record. */
  missing: string;
};

function plainText(text: string) {
  const { kind, id = '' } = parseCode(text) ?? {};
  return kind ? '' : id;
}

/** The codes that screens collect, in the order in which a text is tried. */
export const codeKinds = {
  package: {
    idIn(text) {
      const { kind, id } = parseCode(text) ?? {};
      return kind === 'P' && id?.length === 36 ? id : undefined;
    },
    missing: '当前二维码没有相匹配的包裹信息',
  },
  position: {
    idIn: (text) => (plainText(text).length === 10 ? plainText(text) : undefined),
    missing: '您输入的仓位码无法找到对应仓位，请检查后重试',
  },
  cloth: {
    idIn: (text) => (plainText(text).length >= 10 ? plainText(text) : undefined),
    missing: '当前二维码没有相匹配的布匹信息',
  },
  /** Whatever was read, for screens that make out themselves what it is. Typed, it ends with the enter key. */
  any: {
    idIn: (text) => text || undefined,
    missing: '抱歉，没有找到相关订单！',
  },
} satisfies Record<string, Kind>;

export type CodeKind = keyof typeof codeKinds;

/** A code as people read it. Of a package they know the number, which its label doesn't hold. */
export const codeText = (code: string) => (code.length === 36 ? `包裹 ${code.slice(0, 8)}` : code);
