/*
 * Decides which friends are there, what they play and what they say in a chat. Presence is
 * calculated from the clock and a hash, not stored, so repeated calls agree within the same two
 * hours. Answers come from each person's voice in the current language, and a memory for each name
 * keeps track of what was told.
 */
import { hashText } from '#lib/hash-text.ts';
import { cycled, topicsAbout } from '#lib/small-talk.ts';
import { chooseTopics, type TalkMemory, tellTopic } from '#lib/talk.ts';
import { i18n, t } from '#shell/texts.ts';
import { type Person, people, type Voice } from './people.ts';
import { inEnglish } from './people-english.ts';
import { settings, storeGames, titleOf } from './store.ts';
import './texts.ts';

export interface Friend {
  name: string;
  status: 'game' | 'online' | 'offline' | 'pending';
  /** What is played. */
  game?: string;
}

/**
 * Hours may run past midnight: from 22 to 6, hour 23 passes the first test, hour 3 the second, and
 * hour 12 neither.
 */
const isThere = ({ from, to }: Person, hour: number) =>
  from < to ? hour >= from && hour < to : hour >= from || hour < to;

export const isSameName = (one: string, other: string) => one.toLowerCase() === other.toLowerCase();

/** Who is there now: people keep their hours, and play what the store sells. */
export function friends(now = new Date()): Friend[] {
  const games = storeGames();
  // Shy people appear only after the user has added their name, in whatever case it was typed.
  const isInvited = ({ name }: Person) => settings.extraFriends.some((each) => isSameName(each, name));
  const known = people
    .filter((person) => !person.isShy || isInvited(person))
    .map((person): Friend => {
      if (!isThere(person, now.getHours())) return { name: person.name, status: 'offline' };
      // Changes every two hours: 14 and 15 o'clock both give 7, so nobody switches games at each
      // redraw.
      const mood = hashText(`${person.name}${now.toDateString()}${Math.floor(now.getHours() / 2)}`);
      if (games.length === 0 || mood % 3 === 0) return { name: person.name, status: 'online' };
      // With five games, a mood of 7 is not divisible by 3 and picks games[7 % 5], the third one.
      return { name: person.name, status: 'game', game: games[mood % games.length]! };
    });
  const order = { game: 0, online: 1, pending: 2, offline: 3 };
  // Added names that belong to nobody known stay pending, whatever the hour.
  const strangers = settings.extraFriends.filter((name) => !people.some((person) => isSameName(person.name, name)));
  const invited = strangers.map((name): Friend => ({ name, status: 'pending' }));
  // The sort is stable, so people with the same status keep their order.
  return [...known, ...invited].sort((a, b) => order[a.status] - order[b.status]);
}

export function friendStatus({ status, game }: Friend): string {
  if (status === 'game') return t('gantry.playing', game ? titleOf(game) : t('gantry.someGame'));
  return t(`gantry.${status}`);
}

const isEnglish = () => i18n.currentLang === 'en';
const voiceOf = (name: string): Voice | undefined =>
  isEnglish() ? inEnglish[name] : people.find((person) => person.name === name);

export const greetingOf = (name: string): string => voiceOf(name)?.greeting ?? '';

const memories = new Map<string, TalkMemory>();

/** What this person answers. Nothing is told twice before everything else was. */
export function answerOf(name: string, said: string): string {
  const voice = voiceOf(name);
  // A stranger has no voice and gets an empty answer, with no memory set up.
  if (!voice) return '';
  const memory = memories.get(name) ?? { flags: [], told: {} };
  memories.set(name, memory);
  const topics = [...voice.about, ...topicsAbout(voice.answers, isEnglish() ? 1 : 0)]; // Games come first.
  const [about] = chooseTopics(topics, memory, said, { most: 1 });
  // A lasting topic that has nothing new to tell repeats its last line; any other falls through to
  // the general phrases, which take turns.
  const again = about?.lasting ? about.say.at(-1) : undefined;
  return (about && (tellTopic(about, memory).text ?? again)) || cycled(voice.otherwise, memory, 'otherwise');
}
