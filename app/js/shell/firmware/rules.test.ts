/*
 * These tables and cases pin down the rules of the setup program: moving through menus, cycling
 * options, locking rows, merging and repairing settings, choosing the boot device, and halting the
 * self-test. Nearly all of them start from defaultSettings with a few changes laid on top by
 * withValues, so a case names only what differs. A change to a default value or to a row in the
 * schemas can therefore break expectations that never mention it. The last table goes through
 * localStorage instead, to exercise reading and repair together.
 */
import { describe, expect, test } from 'vitest';
import { getEffectiveCpuSpecs, getPciDevices, resolveBootDevice } from './machine.ts';
import { pageTitles, schemas } from './pages.ts';
import { type Arrow, countDifferences, cycled, driveColumns, getLockReason, moveInColumns } from './rules.ts';
import { findDevices } from './self-test.ts';
import {
  absentDrive,
  automaticDrive,
  deepMerge,
  defaultSettings,
  type PageId,
  readStoredSettings,
  type Settings,
  safeSettings,
} from './settings.ts';
import { TextScreen } from './text-screen.ts';

/**
 * deepMerge clones the defaults, so a case may change its result without disturbing the next one.
 */
const withValues = (changes: object): Settings => deepMerge(defaultSettings, changes);

// The left column holds indexes 0 to 6 and the right one 7 to 11. Going right from 6 would give 13
// and is held at 11; going left from 11 gives row 4. Up and down wrap within their own column, so
// 11 leads down to 7, not to 0.
test.each<[from: number, arrow: Arrow, to: number]>([
  [0, 'ArrowDown', 1],
  [6, 'ArrowDown', 0],
  [0, 'ArrowUp', 6],
  [2, 'ArrowRight', 9],
  [6, 'ArrowRight', 11], // The right column is shorter.
  [11, 'ArrowLeft', 4],
  [11, 'ArrowDown', 7],
  [7, 'ArrowUp', 11],
  [3, 'ArrowLeft', 3],
])('in columns of 7 and 5 items, from %i %s leads to %i', (from, arrow, to) => {
  expect(moveInColumns(from, arrow, 7, 5)).toBe(to);
});

// A value missing from the options, such as one left by damaged storage, leads to the first option
// whatever the direction.
test.each<[value: string, direction: 1 | -1, next: string]>([
  ['a', 1, 'b'],
  ['c', 1, 'a'],
  ['a', -1, 'c'],
  ['unknown', 1, 'a'],
])('from %s by %i comes %s', (value, direction, next) => {
  expect(cycled(['a', 'b', 'c'], value, direction)).toBe(next);
});

test.each<[page: PageId, key: string, changes: object, reason: string | undefined]>([
  ['features', 'cacheEcc', {}, undefined],
  ['features', 'cacheEcc', { features: { externalCache: 'Disabled' } }, 'Available when CPU L2 Cache is Enabled'],
  ['features', 'bootFloppySeek', { standard: { floppyA: 'None' } }, 'Available when Drive A is not None'],
  ['chipset', 'multiplier', {}, undefined],
])('%s %s with %o: %s', (page, key, changes, reason) => {
  // The key must exist in the schema: find would otherwise give undefined, and getLockReason reads
  // the row at once.
  expect(getLockReason(schemas[page].find((row) => row.key === key)!, withValues(changes))).toBe(reason);
});

describe('settings', () => {
  test('what is stored lies over the defaults, branch by branch', () => {
    // The text in place of the meta branch shows that deepMerge lets a stored value replace a
    // whole record. Restoring the shape is a later step, taken in readStoredSettings.
    const stored = { features: { numLock: 'Off' }, standard: { primaryMaster: { size: 99 } }, meta: 'broken' };
    const merged = deepMerge(defaultSettings, stored);
    expect(merged.features).toEqual({ ...defaultSettings.features, numLock: 'Off' });
    expect(merged.standard.primaryMaster).toEqual({ ...automaticDrive, size: 99 });
    expect(merged.meta).toBe('broken');
    expect(defaultSettings.features.numLock).toBe('On');
  });

  test('each differing value counts once, also inside a drive', () => {
    // One option and two fields of a drive make three; the untouched fields of that drive add
    // nothing.
    const other = withValues({ features: { numLock: 'Off' }, standard: { primaryMaster: { size: 99, cyl: 5 } } });
    expect(countDifferences(defaultSettings, other)).toBe(3);
  });

  test('every row of every page has a value among its options', () => {
    // Both sets are checked because a value outside its row's options makes cycled jump to the
    // first one. Rows without options and drive rows have no list to compare with.
    for (const settings of [defaultSettings, safeSettings])
      for (const page of Object.keys(pageTitles) as PageId[])
        for (const { key, options, drive } of schemas[page])
          if (options.length > 0 && !drive) expect(options, `${page}.${key}`).toContain(settings[page][key]);
  });
});

test.each([
  ['absent', absentDrive, ['None', 0, 0, 0, 0, 0, 0, '']],
  ['not asked yet', automaticDrive, ['Auto', '', '', '', '', '', '', '']],
])('the columns of a drive that is %s', (_name, drive, columns) => {
  expect(driveColumns(drive)).toEqual(columns);
});

const failure = 'Boot from ATAPI CD-ROM : Failure ...';
const noDisc = { standard: { secondaryMaster: absentDrive } };
// A CD-ROM drive that is present but cannot boot leaves a failure line before the next device is
// tried; an absent one is passed over silently. In the last row C is absent too, so nothing is
// left and the device is null.
test.each<[sequence: string, changes: object, device: 'C' | null, attempts: string[]]>([
  ['CDROM,C', {}, 'C', [failure]],
  ['CDROM, C', noDisc, 'C', []],
  ['C,CDROM', {}, 'C', []],
  ['A', {}, null, []],
  ['A,C,CDROM', { standard: { primaryMaster: absentDrive } }, null, [failure]],
])('the boot sequence %s with %o', (bootSequence, changes, device, attempts) => {
  const settings = deepMerge(withValues(changes), { features: { bootSequence } });
  expect(resolveBootDevice(settings)).toEqual({ device, attempts });
});

test('the list of cards follows the settings', () => {
  const classes = (changes: object) =>
    getPciDevices(withValues(changes)).map((device) => `${device.class} ${device.irq}`);
  expect(classes({})).toEqual([
    'IDE Controller 14',
    'Serial Bus (USB) 10',
    'Display Controller 11',
    'Multimedia Device 5',
    'Network Controller 9',
  ]);
  const without = {
    peripherals: { usbController: 'Disabled', onboardAudio: 'Disabled' },
    pnpPci: { assignIrqVga: 'Disabled' },
  };
  // Switching off a controller removes its card, while refusing the display an IRQ keeps the card
  // and shows NA.
  expect(classes(without)).toEqual(['IDE Controller 14', 'Display Controller NA', 'Network Controller 9']);
});

// The default multiplier of x4.5 applies throughout, so 100 MHz gives 450. The cards run at half
// the bus speed in the first two rows and at a third in the last.
test.each([
  ['66 MHz', 300, 33],
  ['83 MHz', 375, 42],
  ['100 MHz', 450, 33],
])('a bus at %s drives the processor at %i and the cards at %i MHz', (hostClock, frequency, pciClock) => {
  expect(getEffectiveCpuSpecs(withValues({ chipset: { hostClock } }))).toMatchObject({ frequency, pciClock });
});

test.each([
  ['All Errors', {}, false],
  ['All Errors', { floppyB: '1.2M, 5.25 in.' }, true],
  ['All, But Diskette', { floppyB: '1.2M, 5.25 in.' }, false],
  ['All, But Disk/Key', { floppyA: '360K, 5.25 in.' }, false],
  ['All, But Diskette', { primarySlave: { ...absentDrive, present: true, type: 'User' } }, true],
  ['No Errors', { primarySlave: { ...absentDrive, present: true, type: 'User' } }, false],
])('halting on "%s", the self-test with %j waits for F1: %s', (haltOn, standard, waits) => {
  const settings = withValues({ standard: { haltOn, ...standard } });
  // Spreading runs the generator to its end without waiting, since a pause is only a yielded
  // number. Lines after the F1 stop are therefore written as well.
  const pauses = [...findDevices(new TextScreen(document.createElement('div')), settings)];
  expect(pauses.includes(Number.POSITIVE_INFINITY)).toBe(waits);
});

// Each text is valid JSON, so parsing succeeds and the wrong shapes must be put right by the merge
// and the repair after it.
test.each([
  'null',
  '5',
  '{"meta":null,"standard":7,"features":{"bootSequence":7}}',
  '{"standard":{"primaryMaster":"Auto"}}',
])('with the damaged settings %s the machine starts as it left the factory', (stored) => {
  localStorage.setItem('orvane_bios_settings', stored);
  expect(readStoredSettings()).toEqual(defaultSettings);
});
