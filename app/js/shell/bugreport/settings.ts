import { readStored, writeStored } from '../../lib/stored.ts';

interface ReportSettings {
  /** Where reports are sent; empty: nowhere, they stay on this computer. */
  address: string;
  /** Keys of programs whose failures are not offered for a report. */
  muted: string[];
}

export const settingsKey = 'orvane_bugreport_settings';

export const readSettings = (): ReportSettings => readStored(settingsKey, { address: '', muted: [] });
export const writeSettings = (patch: Partial<ReportSettings>): boolean =>
  writeStored(settingsKey, { ...readSettings(), ...patch });
