import type { Comment } from '#kits/films/video.ts';
import { opensSeal, sealPassword } from '#lib/password.ts';
import { isRecord } from '#lib/records.ts';
import { readStored, writeStored } from '#lib/stored.ts';

export const storeKey = 'orvane_zevvo_viewer_v1';
const accountsKey = 'orvane_zevvo_accounts_v1';

/** What this machine's viewers have done on the site. */
export interface ViewerState {
  /** Who is signed in; empty when nobody is. */
  user: string;
  /** Stars given, by video. */
  rated: Record<string, number>;
  favorites: string[];
  /** Keys of channels. */
  subs: string[];
  comments: Record<string, Comment[]>;
  views: Record<string, number>;
}

const nothing = (): ViewerState => ({ user: '', rated: {}, favorites: [], subs: [], comments: {}, views: {} });

const isText = (value: unknown): value is string => typeof value === 'string';
const isCount = (value: unknown): value is number => typeof value === 'number' && Number.isFinite(value);
const isComments = (value: unknown): value is Comment[] =>
  Array.isArray(value) && value.every((each) => isText(each?.user) && isText(each?.date) && isText(each?.text));

/** The entries of a map whose values are of the right kind. */
const entriesOf = <T>(value: unknown, fits: (each: unknown) => each is T): Record<string, T> =>
  Object.fromEntries(
    Object.entries(isRecord(value) ? value : {}).filter((entry): entry is [string, T] => fits(entry[1])),
  );

/** Lays a stored record over the defaults. Fields of a wrong kind fall back; fields of other versions stay. */
export function readViewer(stored: unknown): ViewerState {
  const record = isRecord(stored) ? stored : {};
  const list = (value: unknown) => (Array.isArray(value) ? value.filter(isText) : []);
  return {
    ...record,
    user: isText(record.user) ? record.user : '',
    rated: entriesOf(record.rated, isCount),
    favorites: list(record.favorites),
    subs: list(record.subs),
    comments: entriesOf(record.comments, isComments),
    views: entriesOf(record.views, isCount),
  };
}

export const loadViewer = (): ViewerState => readStored(storeKey, nothing(), (_, stored) => readViewer(stored));

/** An account of this machine, with what belongs to it alone while somebody else is signed in. */
interface Account {
  password: string;
  rated?: unknown;
  favorites?: unknown;
  subs?: unknown;
}
const readAccounts = (): Record<string, Account> =>
  readStored<Record<string, Account>>(accountsKey, {}, (_, stored) =>
    entriesOf(stored, (each): each is Account => isRecord(each) && isText(each.password)),
  );
/** Names differ by more than the size of their letters. */
const find = (accounts: Record<string, Account>, name: string): string | undefined =>
  Object.keys(accounts).find((each) => each.toLowerCase() === name.toLowerCase());

export type SignInTrouble = 'no-name' | 'bad-name' | 'no-password' | 'wrong-password' | 'taken' | 'not-kept';

/** Signs in, or opens an account for a name that is not known yet. `taken` tells the names of other members. */
export async function signIn(
  state: ViewerState,
  typedName: string,
  password: string,
  taken: (name: string) => boolean,
  isNew = false,
): Promise<SignInTrouble | undefined> {
  const name = typedName.trim();
  if (!name) return 'no-name';
  if (!/^[\p{L}\d_.-]{2,20}$/u.test(name)) return 'bad-name';
  if (!password) return 'no-password';
  const accounts = readAccounts();
  const known = find(accounts, name);
  if (known === undefined) {
    if (taken(name)) return 'taken';
    accounts[name] = { password: await sealPassword(password) };
  } else if (isNew) return 'taken';
  else if (!(await opensSeal(password, accounts[known]!.password))) return 'wrong-password';
  const key = known ?? name;
  const { rated, favorites, subs } = readViewer(accounts[key]);
  if (!writeStored(accountsKey, accounts)) return 'not-kept';
  Object.assign(state, { user: key, rated, favorites, subs });
  return undefined;
}

/** What the viewer has chosen waits for the next time. Answers whether it could be kept. */
export function signOut(state: ViewerState): boolean {
  const accounts = readAccounts();
  const account = accounts[state.user];
  const { rated, favorites, subs } = state;
  if (account) Object.assign(account, { rated, favorites, subs });
  if (!writeStored(accountsKey, accounts)) return false;
  Object.assign(state, { user: '', rated: {}, favorites: [], subs: [] });
  return true;
}
