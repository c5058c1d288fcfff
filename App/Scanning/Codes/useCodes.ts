import { useIsFocused } from '@react-navigation/native';
import { useEffect, useReducer, useRef, useState } from 'react';
import { untilAnswered } from '@/Data/connection/untilAnswered';
import { toldRefusals } from '@/Data/refusals';
import { getErrorMessage, getErrorMessageCode } from '@/Utilities/errors';
import { Toast } from '@/Utilities/Toast';
import { useNewest } from '@/Utilities/useNewest';
import { endAllKeys } from '../Gun/joinKeys';
import { CodeQueue } from './CodeQueue';
import { type CodeKind, codeKinds } from './codeKinds';
import { scanSound } from './scanSound';

/** `mode` is the one in which the code was read. */
type Read<Mode> = { code: string; mode: Mode };

type Handler<Found, Mode> = {
  /** Only asks the server, so it may run before the codes read earlier are dealt with. */
  find?: (code: string, read: Read<Mode>) => Promise<Found | null | undefined>;
  /**
   * Does what the code means to the screen, one after another. What it throws is sounded and shown, and the next code
   * follows. `false`: the user has called it off, and nothing is told of the code.
   */
  take: (found: Found, read: Read<Mode>) => unknown;
};

type Handlers<Mode, Package, Position, Cloth, Any> = {
  package?: Handler<Package, Mode>;
  position?: Handler<Position, Mode>;
  cloth?: Handler<Cloth, Mode>;
  any?: Handler<Any, Mode>;
};

type Options<Mode> = {
  /** What codes do at the moment, such as adding or removing. */
  mode?: Mode;
  /** How many codes are looked up while the one before them has its turn. More leave little room for what `take` sends. */
  ahead?: number;
  /** How long a code must not have been read to count as a new one, in milliseconds. */
  repeat?: number;
  /** Only the code read last counts, as for a place: a failure goes with the next one. */
  single?: boolean;
  /** Shows the message of a failure, and whose it is where the user has gone on to other codes. */
  report?: (message: string, code?: string) => void;
};

export type Codes = ReturnType<typeof useCodes>;

/** A code of which nothing has come, and why. */
type FailedCode = { code: string; message: string };

/**
 * The codes of a screen, from the code gun, the camera and the keyboard, in one queue: each is answered in its turn,
 * repeats are dropped, and a failure stops none of the others. While the server can't be reached, codes wait; those that
 * have failed stay in sight.
 *
 *   const codes = useCodes({
 *     cloth: {
 *       find: async (code) => (await findCloth.ask({ code })).batchCloth,
 *       take: (roll, { mode }) => setRolls((rolls) => [...rolls, roll]),
 *     },
 *   }, { mode });
 *   <ScanInput codes={codes} placeholder="手动输入布匹编号" />
 *
 * Without `find`, `take` receives the code.
 */
export function useCodes<
  const Mode = undefined,
  Package = string,
  Position = string,
  Cloth = string,
  Any = string,
>(
  handlers: Handlers<Mode, Package, Position, Cloth, Any>,
  { mode, ahead = 2, repeat = 1000, single = false, report = Toast.fail }: Options<Mode> = {},
) {
  const [waiting, setWaiting] = useState<readonly string[]>([]);
  const [last, setLast] = useState<Read<Mode | undefined> & { state: 'waiting' | 'done' | 'failed' }>();
  const [failures, setFailures] = useState<readonly FailedCode[]>([]);
  const forget = (code: string) => setFailures((all) => all.filter((failed) => failed.code !== code));
  const keepFailure = (code: string, message: string) =>
    setFailures((all) => [{ code, message }, ...all.filter((failed) => failed.code !== code)]);
  const [listening, setListening] = useState(false);
  const [cameraOpen, openCamera] = useState(false);

  const [turn, nextTurn] = useReducer((turns: number) => turns + 1, 0);
  const drawn = useRef<() => void>(undefined);
  useEffect(() => drawn.current?.(), [turn]);
  const draw = useNewest(
    () =>
      new Promise<void>((resolve) => {
        drawn.current = resolve;
        nextTurn();
      }),
  );

  const handlerOf = useNewest((kind: CodeKind) => handlers[kind] as Handler<unknown, unknown> | undefined);

  const newest = useRef('');
  const answered = (code: string, state: 'done' | 'failed' | undefined) =>
    setLast((last) => (last?.code === code ? state && { ...last, state } : last));
  const failed = useNewest((code: string, error: unknown) => {
    answered(code, 'failed');
    scanSound.failure();
    const message = getErrorMessage(error);
    keepFailure(code, message);
    const isNewest = newest.current === code;
    if (isNewest && toldRefusals.includes(getErrorMessageCode(error))) return;
    report(message, isNewest ? undefined : code);
  });
  const [queue] = useState(
    () =>
      new CodeQueue({
        ahead,
        repeat,
        changed: setWaiting,
        answered: (code, result) => answered(code, result === false ? undefined : 'done'),
        failed,
        drawn: draw,
      }),
  );
  const left = useRef(false);
  useEffect(
    () => () => {
      left.current = true;
      const dropped = queue.leave();
      if (dropped) Toast.warn(`您已离开，还有 ${dropped} 个编号未处理`);
    },
    [queue],
  );

  const kindOf = (text: string) =>
    (Object.keys(codeKinds) as CodeKind[]).find((kind) => handlerOf(kind) && codeKinds[kind].idIn(text));

  const read = useNewest((text: string) => {
    const kind = kindOf(text);
    // Most screens take rolls one by one.
    const unwanted = kind ? undefined : codeKinds.package.idIn(text);
    const code = (kind ? codeKinds[kind].idIn(text) : unwanted) ?? text;
    const find = async () => kind && (handlerOf(kind)?.find ?? String)(code, { code, mode });
    const isNew = queue.read(code, mode, {
      find: () => untilAnswered(find, () => !left.current),
      take(found) {
        if (unwanted) throw new Error('这是包裹标签，此处不能整包扫描');
        if (!kind) throw new Error('当前二维码没有相匹配的信息');
        if (found == null) throw new Error(codeKinds[kind].missing);
        return handlerOf(kind)?.take(found, { code, mode });
      },
    });
    if (!isNew) return;
    newest.current = code;
    if (single) setFailures([]);
    else forget(code);
    setLast({ code, mode, state: 'waiting' });
  });

  return {
    /** How many codes have been read and not been dealt with yet, and which. */
    waiting: waiting.length,
    waitingCodes: waiting,
    last: last?.mode === mode ? last : undefined,
    /** Whether codes are taken out at the moment. */
    removes: mode === 'remove',
    /** The newest first. A code that is read again leaves them. */
    failures,
    /** Takes one out of `failures`. */
    forget,
    /** Puts one into `failures` that was taken, and turns out to be of no use. */
    keepFailure,
    /** Takes a code from elsewhere, such as a picker. */
    read,
    /** Whether a typed text needs no further letter. */
    isWhole: (text: string) => !!kindOf(text) && kindOf(text) !== 'any',
    /** Await it before sending what the codes have gathered. */
    settled: () => {
      endAllKeys();
      return queue.settled();
    },
    /** Whether the code gun is heard: the header of the screen says so. */
    active: listening,
    setListening,
    cameraOpen,
    openCamera,
    /** Whether the screen is the one that the user sees. */
    shown: useIsFocused(),
  };
}
