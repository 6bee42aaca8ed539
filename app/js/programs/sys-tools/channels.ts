/*
 * Keeps the volume and mute state of two sound channels in storage and hands the resulting
 * loudness to the system mixer. A caller either passes changed levels, which are stored and then
 * applied, or passes nothing to apply what is stored.
 */
import { readStored, writeStored } from '#lib/stored.ts';
import { hasSoundCard } from '#shell/machine-facts.ts';

export type Channel = 'system' | 'programs';

interface ChannelLevels {
  /** Per cent. */
  system: number;
  programs: number;
  systemMuted: boolean;
  programsMuted: boolean;
}

export const channelsKey = 'orvane_mixer_channels';

export const loadChannels = (): ChannelLevels =>
  readStored(channelsKey, { system: 100, programs: 100, systemMuted: false, programsMuted: false });

/** Lets the levels take effect, and keeps changed ones. */
export function applyChannels(changed?: ChannelLevels): void {
  const levels = changed ?? loadChannels();
  if (changed) writeStored(channelsKey, changed);
  for (const channel of ['system', 'programs'] as const) {
    // Without a sound card the programs channel gets 0, but its stored level stays untouched and
    // returns with the card.
    const isSilent = levels[`${channel}Muted`] || (channel === 'programs' && !hasSoundCard());
    // The level is held to 0 to 100 and then divided: 40 gives 0.4, 130 gives 1.
    window.systemMixer?.setChannel(channel, isSilent ? 0 : Math.min(100, Math.max(0, levels[channel])) / 100);
  }
}
