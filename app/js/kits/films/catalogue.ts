import type { Channel } from './channel.ts';
import type { Clip } from './clip.ts';
import type { Video, VideoEntry } from './video.ts';

/** By the day on which it came; the folder decides where two came on the same. */
const byDay = (one: { added: string }, other: { added: string }) => dayOf(one).localeCompare(dayOf(other));
const dayOf = ({ added }: { added: string }) => added.split('.').reverse().join();

/** Every film stands in a folder of its own, and those that exist are listed. Their films load when they are opened. */
const videoFiles = import.meta.glob<VideoEntry>('../../films/*/*/video.ts', { eager: true, import: 'video' });
const clipFiles = import.meta.glob<Clip>('../../films/*/*/clip.ts', { eager: true, import: 'clip' });
const channelFiles = import.meta.glob<Channel>('../../films/channels/*.ts', { eager: true, import: 'channel' });

export const videos: readonly Video[] = Object.values(videoFiles)
  .sort(byDay)
  .map((video, index) => ({ ...video, order: index + 1 }));

/** The same video as an English machine tells of it. What viewers wrote stays as they wrote it. */
export function inEnglish({ english, chapters, notes, ...video }: Video): Video {
  const { title, description, line, end, draft } = english;
  return {
    ...video,
    english,
    title,
    description,
    notes: { ...notes, line, end, draft },
    ...(chapters && { chapters: chapters.map(([start, name], index) => [start, english.chapters?.[index] ?? name]) }),
  };
}

/** The newest first. */
export const clips: readonly Clip[] = Object.values(clipFiles).sort(byDay).reverse();

export const channels: readonly Channel[] = Object.values(channelFiles);
