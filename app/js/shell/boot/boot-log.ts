/** What a logged start loads, in its order. */
const drivers = [
  'C:\\ORVANE\\HIGHMEM.SYS',
  'C:\\ORVANE\\KEYRUS.SYS',
  'C:\\ORVANE\\BUFFERS.SYS',
  'VMACHINE.OXD',
  'CLOCK.OXD',
  'PCIBUS.OXD',
  'PLUGPLAY.OXD',
  'IDEDISK.OXD',
  'CDFILES.OXD',
  'FLOPPY.OXD',
  'LONGNAME.OXD',
  'DISPLAY.OXD',
  'MOUSE.OXD',
  'TONEWELL.OXD',
  'MODEM.OXD',
  'ORVANET.OXD',
  'FONTS.DRV',
  'TASKBAR.EXE',
];

/** The text of BOOTLOG.TXT; `random` decides how long each driver took. */
export function writeBootLog(random: () => number): string {
  let ticks = 0x1a20 + Math.floor(random() * 0x400);
  const stamp = () => `[${(ticks += 1 + Math.floor(random() * 60)).toString(16).toUpperCase().padStart(8, '0')}]`;
  const lines = drivers.flatMap((driver) => [
    `${stamp()} Loading Device = ${driver}`,
    `${stamp()} LoadSuccess    = ${driver}`,
  ]);
  return [...lines, `${stamp()} Terminate      = Boot`].join('\r\n');
}
