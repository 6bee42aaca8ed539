/*
 * Tests the network of friends from two sides. The first two tests read the tree that the shared
 * `OrvanetShell` builds while a stub stands in for `window.Orvanet`; the others call `isOn` and
 * fresh `Orvanet` layers directly. Both sides work through globals on `window`, so whatever a test
 * replaces there has to be put back before the next one runs.
 */
import { afterEach, expect, test, vi } from 'vitest';
import './texts-common.ts';
import './network.ts';
import type { OrvanetFriend, OrvanetLayer } from './neighbours/orvanet.ts';
import { isOn } from './network/friends.ts';
import { Orvanet } from './network/layer.ts';
import { t } from './texts.ts';

/**
 * Importing `network.ts` has set both globals; `own` keeps the real layer so that `afterEach` can
 * restore it after a stub or a deletion.
 */
const shell = window.OrvanetShell!;
const own = window.Orvanet!;
const friend = (uid: string, name: string, on = true): OrvanetFriend => ({ uid, name, on, status: '' });

/**
 * A layer that is online and agreed to unless `change` says otherwise: it is spread last, so it
 * wins over the defaults.
 */
function connect(change: Partial<OrvanetLayer>): void {
  window.Orvanet = {
    hasConsent: () => true,
    setConsent: () => {},
    state: 'online',
    uid: () => '1',
    send: () => true,
    activeInvites: () => [],
    ...change,
  };
}
afterEach(() => {
  window.Orvanet = own;
});

test('what Network Neighborhood shows, from nothing to everybody', () => {
  delete window.Orvanet;
  expect(shell.children!()).toEqual({});

  connect({ hasConsent: () => false });
  expect(Object.keys(shell.children!())).toEqual([t('orvanet.connect')]);

  connect({ state: 'offline' });
  expect(Object.keys(shell.children!())).toEqual(['ALEXEY98', t('orvanet.unavailable')]);

  const table = { host: 'SOVA', hostUid: '2', sim: 's', diff: 'easy' };
  // Friends 2 and 3 share a name, so the second is listed as `SOVA-3`; friend 4 is off and left
  // out. Of the two tables only `AB12` has a code in capitals and digits, and its `NaN` seats are
  // shown as 0.
  connect({
    friends: { list: [friend('2', 'SOVA'), friend('3', 'SOVA'), friend('4', 'OFF', false)] },
    tables: [
      { ...table, code: 'AB12', seats: Number.NaN },
      { ...table, code: 'ab12', seats: 1 },
    ],
  });
  const children = shell.children!();
  expect(Object.keys(children)).toEqual(['ALEXEY98', 'SOVA', 'SOVA-3', t('orvanet.tables')]);
  expect(Object.keys(children.SOVA!.children!)).toContain(t('orvanet.rubezh'));
  expect(Object.keys(children['SOVA-3']!.children!)).not.toContain(t('orvanet.rubezh'));
  const tables = Object.values(children[t('orvanet.tables')]!.children!);
  expect(tables.map(({ comment }) => comment)).toEqual([t('orvanet.tableNote', 'SOVA', t('orvanet.diff.easy'), 0)]);
});

test("friends' files can be read by everybody", async () => {
  connect({ friends: { list: [friend('318-047', 'OTVERTKA')] }, tables: [] });
  const shared = () => shell.children!().OTVERTKA?.children?.[t('orvanet.shared')]?.children ?? {};
  // The first look only starts the import of the shared files and finds none, so the tree is read
  // again until they have arrived.
  await vi.waitFor(() => expect(Object.keys(shared())).toContain('LIFT.MID'));
  expect(shared()['LIFT.MID']).toMatchObject({ type: 'file', app: 'tunebarrel' });
});

test('machines are on at their hours, also past midnight', () => {
  // The first hour counts as on and the last as off: on at 20 and 4, off at 5 and 19.
  const owl = { hours: [20, 5] } as unknown as Parameters<typeof isOn>[0];
  expect([4, 5, 19, 20].map((hour) => isOn(owl, new Date(1998, 11, 1, hour)))).toEqual([true, false, false, true]);
});

test('the network comes up a moment after the user has agreed, and is there at once the next time', () => {
  vi.useFakeTimers();
  const layer = new Orvanet();
  layer.setConsent(true);
  expect(layer.state).toBe('connecting');
  // While the dial-up is dialling, three more seconds must not bring the layer online.
  window.appDialUp = { state: 'dialling' } as typeof window.appDialUp;
  vi.advanceTimersByTime(3000);
  expect(layer.state).toBe('connecting');
  delete window.appDialUp;
  vi.advanceTimersByTime(3000);
  expect(layer.state).toBe('online');
  // A second layer gets no call of `setConsent`, so the consent and the number must have outlived
  // the first one.
  const again = new Orvanet();
  expect([again.state, again.uid()]).toEqual(['online', layer.uid()]);
  vi.useRealTimers();
});

test('friends invite once a day, to a visit or to a table, and only somebody who has their game', () => {
  // The layer's clock hands out this same object, so `setDate` below moves the layer to the next
  // day.
  const moment = new Date(1999, 4, 10, 23);
  const layer = new Orvanet(() => moment);
  const manager = window.gameManager;
  const has = (installed: boolean) => {
    window.gameManager = { isInstalled: () => installed } as unknown as typeof manager;
  };
  has(false);
  layer.state = 'online';
  layer.look();
  expect(layer.activeInvites()).toEqual([]);
  has(true);
  layer.look();
  const [table] = layer.activeInvites();
  expect(table).toMatchObject({ kind: 'table', code: expect.any(String) });
  // A forgotten invitation must not be replaced on the same day, though `look` runs again.
  layer.forget(table!);
  layer.look();
  expect(layer.activeInvites()).toEqual([]);
  moment.setDate(11);
  layer.look();
  const [visit] = layer.activeInvites();
  expect(visit).toEqual({ kind: 'visit', name: expect.any(String), uid: expect.any(String) });
  expect(layer.friends.list.find(({ uid }) => uid === visit!.uid)).toMatchObject({ on: true, name: visit!.name });
  window.gameManager = manager;
});
