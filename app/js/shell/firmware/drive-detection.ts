/*
 * Walks through the IDE channels one box at a time and writes what it finds into the firmware's
 * settings. detectDrives calls itself with the next channel after a choice or a skip, until the
 * index runs past the last row and the box is closed.
 */
import type { BiosEngine } from '../firmware.ts';
import { board, detectedDrive } from './machine.ts';
import { schemas } from './pages.ts';
import type { Drive } from './settings.ts';
import { fit, fitRight } from './text-screen.ts';

/** Ways to count the same disk; old systems know only the first. */
const modes = [
  { mode: 'NORMAL', cyl: 4160, head: 16 },
  { mode: 'LBA', cyl: 520, head: 128 },
  { mode: 'LARGE', cyl: 520, head: 128 },
] as const;

/**
 * The rows marked as drives, in the order of the page: four channels, so index 4 ends the walk.
 */
const channels = schemas.standard.filter(({ drive }) => drive);

/** Asks one IDE channel after the other what is there, and lets the user choose how each disk is counted. */
export function detectDrives(firmware: BiosEngine, onChanged: () => void, channel = 0): void {
  const row = channels[channel];
  if (!row) {
    firmware.closeModal();
    return;
  }
  const next = () => detectDrives(firmware, onChanged, channel + 1);
  const choose = (drive: Drive) => {
    firmware.settings.standard[row.key] = drive;
    onChanged();
    next();
  };
  const title = 'IDE HDD AUTO DETECTION';
  const waiting = firmware.openModal({ title, content: [`${row.label} : asking ...`] });

  setTimeout(() => {
    if (!waiting.isConnected) return; // The user has left in the meantime.
    const model = board.drives[row.key as keyof typeof board.drives]?.model;
    const drive = detectedDrive(row.key, 'User');
    // No size means no disk to count: a known model without one is stored as Auto, an empty
    // channel as None.
    if (!drive.size) {
      const found = detectedDrive(row.key, model ? 'Auto' : 'None');
      const go = () => choose(found);
      const buttons = [{ label: 'Next Channel', act: go }];
      firmware.openModal({ title, content: [`${row.label} : ${model ?? 'nothing connected'}`], buttons, chosen: 0 });
      return;
    }
    // The later spread wins, so mode, cyl and head come from the option and the rest from the
    // drive. Both ways of counting give the same total: 4160 * 16 = 520 * 128 = 66560.
    const options = modes.map((option) => ({ ...drive, ...option, landz: option.cyl - 1 }));
    firmware.openModal({
      title,
      content: [
        `${row.label} : ${model}`,
        'MODE      SIZE   CYLS HEAD PRECOMP LANDZ SECTOR',
        ...options.map(describe),
        'Choose how the disk is counted:',
      ],
      buttons: [
        ...options.map((option) => ({ label: option.mode, act: () => choose(option) })),
        { label: 'Skip', key: 'N', act: next },
      ],
      chosen: 1,
    });
  }, 700);
}

const describe = ({ mode, size, cyl, head, precomp, landz, sector }: Drive): string =>
  fit(mode, 8) +
  [
    fitRight(size, 6),
    fitRight(cyl, 7),
    fitRight(head, 5),
    fitRight(precomp, 8),
    fitRight(landz, 6),
    fitRight(sector, 7),
  ].join('');
