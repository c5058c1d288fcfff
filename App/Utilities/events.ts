/** The events of the app and what they carry. */
export type Events = {
  /** The splash is over. */
  startUp: void;
  /** The user came back to the Work tab. */
  backWork: void;
  updateTodoBadge: void;
  /**
   * A change was answered, refused or lost, or something turned out to be different: what was asked before may be, too.
   * Carries the name of the change; without one it may be anything.
   */
  changed: string | void;
  /** Whoever shows an answer to the user may look whether something has changed since. */
  outdated: void;
  /** Somebody else may be signed in, or works for another company: what was loaded before is void. */
  sessionChanged: { signedIn: boolean };
  connectionLost: void;
  /** The server answers again after a request that it didn't. */
  connectionBack: void;
  /** An answer to that document came that is remembered for other screens, too. */
  remembered: object;
  /** The server refused something for want of a right: the role may have changed. */
  rightRefused: void;
  /** Whose push notifications this phone takes; an empty id means nobody's. */
  userChanged: { userId: string; before: string };
  /** Counters of the Work tab are out of date. */
  updateHeaderData: void;
  /** An approval was given or refused on this phone; carries its id. */
  approvalDecided: string;
  /** The selection of the stock picker changed. */
  tipChanged: void;
  printDeviceNameChanged: string;
  /** A push notification was tapped; carries its JSON text. */
  ClickPush: string;
  showDropdownAlert: {
    type: 'info' | 'warn' | 'error' | 'success';
    title: string;
    message: string;
    /** Touches reach what lies below. */
    isOpen?: boolean;
  };
  /** A short plain text that disappears by itself. */
  showShortToast: string;
};

type Listener<Name extends keyof Events> = (payload: Events[Name]) => void;

const listeners: { [Name in keyof Events]?: Set<Listener<Name>> } = {};

/** Tells the whole app what happened. A listener that fails stops neither the others nor the emitter. */
export const events = {
  emit<Name extends keyof Events>(name: Name, ...[payload]: Events[Name] extends void ? [] : [Events[Name]]) {
    for (const listener of listeners[name] ?? []) {
      try {
        listener(payload as Events[Name]);
      } catch (error) {
        console.error(error);
      }
    }
  },

  /** Gives the function that ends the subscription. */
  on<Name extends keyof Events>(name: Name, listener: Listener<Name>) {
    const ofThisName = (listeners[name] ??= new Set() as never) as Set<Listener<Name>>;
    ofThisName.add(listener);
    return () => {
      ofThisName.delete(listener);
    };
  },
};
