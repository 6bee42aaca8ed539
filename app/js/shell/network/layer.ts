/*
 * Simulates a network of friends' machines out of the clock and a small stored record. Consent
 * moves the state from offline through connecting to online. Going online calls `look`, which
 * works out who is on and which tables stand open, and may then add an invitation. Nothing polls
 * the clock, so a later hour shows only after another `look`. Changes are announced by the window
 * event `orvanet-changed`, which carries no data.
 */
import { readStored, writeStored } from '../../lib/stored.ts';
import type { Invitation, OrvanetFriend, OrvanetLayer, OrvanetTable } from '../neighbours/orvanet.ts';
import { registerSavedKeys } from '../saved-keys.ts';
import { friends, isOn, statusAt } from './friends.ts';

const storageKey = 'orvane_orvanet';
registerSavedKeys('orvanet', {
  title: ['Сеть друзей Orvanet', 'Orvanet, the network of friends'],
  group: 'internet',
  keys: [storageKey],
});

/**
 * `invited` holds the day of the last invitation, as `toDateString` writes it.
 */
const defaults = { consent: false, uid: '', invited: '' };
const connecting = 2500;

/**
 * Each half runs from 100 to 999: a random 0.5 gives 450 + 100 = 550, so both halves keep three
 * digits.
 */
const newUid = () => {
  const three = () => String(Math.floor(Math.random() * 900) + 100);
  return `${three()}-${three()}`;
};

/** The machines of friends, and whether this one may join them. Nothing of it leaves the machine. */
export class Orvanet implements OrvanetLayer {
  state: 'offline' | 'connecting' | 'online' = 'offline';
  friends: { list: OrvanetFriend[] } = { list: [] };
  tables: OrvanetTable[] = [];
  private record = readStored(storageKey, defaults);
  private readonly now: () => Date;
  private invites: Invitation[] = [];

  constructor(now = () => new Date()) {
    this.now = now;
    if (!this.record.uid) this.keep({ uid: newUid() });
    if (this.record.consent) this.goOnline();
  }

  hasConsent = (): boolean => this.record.consent;
  uid = (): string => this.record.uid;
  activeInvites = (): readonly Invitation[] => this.invites;

  setConsent(agreed: boolean): void {
    this.keep({ consent: agreed });
    if (!agreed) {
      this.state = 'offline';
      this.report();
    } else if (this.state === 'offline') {
      this.state = 'connecting';
      this.connectLater();
      this.report();
    }
  }

  /** Nobody is there before the modem has got through. */
  private connectLater(): void {
    setTimeout(() => {
      // Consent may have been withdrawn while the timer ran.
      if (this.state !== 'connecting') return;
      if (window.appDialUp?.state === 'dialling') this.connectLater();
      else this.goOnline();
    }, connecting);
  }

  send(kind: string, _payload?: unknown): boolean {
    if (this.state !== 'online') return false;
    if (kind === 'tableList') this.look();
    return true;
  }

  /** Who is there now. Friends invite only somebody who has their game. */
  look(): void {
    if (this.state !== 'online') return;
    const moment = this.now();
    // Both lists are built anew below, so they are compared as text; equal text raises no event
    // here.
    const before = JSON.stringify([this.friends.list, this.tables]);
    this.friends.list = friends.map((friend) => {
      const { uid, name } = friend;
      return { uid, name, on: isOn(friend, moment), status: statusAt(friend, moment) };
    });
    const hosts = friends.filter((friend) => friend.table && isOn(friend, moment));
    this.tables = hosts.map(({ name, uid, table }) => ({ ...table!, host: name, hostUid: uid }));
    // Picks from the two lists, so both must be filled first.
    this.invite(moment);
    if (JSON.stringify([this.friends.list, this.tables]) !== before) this.report();
  }

  /** One invitation a day: to a table that stands open, or, every other day, from somebody who merely wants company. */
  private invite(moment: Date): void {
    const day = moment.toDateString();
    if (this.record.invited === day || !window.gameManager?.isInstalled('lumeway98')) return;
    const turn = moment.getDate();
    const present = this.friends.list.filter(({ on }) => on);
    // On the 14th, three open tables give 14 % 3 = 2, the third one. An empty list gives the index
    // NaN and so undefined, and the choice falls through.
    const [table, friend] = [this.tables[turn % this.tables.length], present[turn % present.length]];
    if (table && turn % 2 === 0)
      this.invites = [{ kind: 'table', name: table.host, code: table.code, sim: table.sim, uid: table.hostUid }];
    else if (friend) this.invites = [{ kind: 'visit', name: friend.name, uid: friend.uid }];
    else return;
    // Stored only once an invitation exists, so a day that began with nobody there can still bring
    // one.
    this.keep({ invited: day });
  }

  /** After the user has answered an invitation. */
  forget(invitation: Invitation): void {
    // Compares by identity: pass the object from `activeInvites`, not a copy.
    this.invites = this.invites.filter((invite) => invite !== invitation);
  }

  private goOnline(): void {
    // Must come first, because `look` returns at once in any other state.
    this.state = 'online';
    this.look();
    this.report();
  }

  private keep(change: Partial<typeof defaults>): void {
    this.record = { ...this.record, ...change };
    writeStored(storageKey, this.record);
  }

  private report(): void {
    window.dispatchEvent(new Event('orvanet-changed'));
  }
}
