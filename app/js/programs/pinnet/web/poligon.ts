/*
 * Finds the clip on show, offers a jump to one of its filming locations, and supplies a random
 * line for the end of a clip. The reaction keeps the clip it was built for, while the player is
 * looked up afresh when the jump is chosen.
 */
import { escape } from '#lib/escape.ts';
import { pick } from '#lib/random.ts';
import type { Reaction } from '#shell/neighbours/pinnet.ts';
import type { PoligonClip } from '#shell/neighbours/poligon.ts';
import { appPinnet } from '../pinnet.ts';

/** The clip whose page the site shows. */
function shownClip(): PoligonClip | undefined {
  const site = window.poligonSite;
  if (site?.player?.clip) return site.player.clip;
  // An empty lastUrl falls through to baseUrl, because || is used and not ??.
  const id = site?.parseUrl?.(site.lastUrl || site.baseUrl || '');
  return site?.clips?.().find((clip) => clip.id === id);
}

function visitLocation(clip: PoligonClip): void {
  const player = window.poligonSite?.player;
  if (!clip.locations?.length || !player) return;
  // The list is known not to be empty here, so pick() has something to choose from.
  const { id, name } = pick(Math.random, clip.locations);
  player.jumpTo(id);
  // A jump made while paused would otherwise leave the clip standing still.
  if (player.state !== 'playing') player.play();
  appPinnet.syncListening();
  appPinnet.speak(
    `Переношу в место съёмки <strong>«${escape(name)}»</strong>. Кнопки под плеером делают то же самое.`,
    [],
    '🎬',
    6000,
  );
}

export function poligonReaction(): Reaction | undefined {
  const clip = shownClip();
  if (!clip) return undefined;
  const visit = { text: '• На место съёмок!', action: () => visitLocation(clip) };
  return {
    mood: '🎬',
    text: 'Клип! Рисуется прямо сейчас, на этом самом компьютере. Слышите, как вентилятор подпевает?',
    actions: [...(clip.locations?.length ? [visit] : []), { text: '• Слушаем молча' }],
  };
}

const applause = [
  'Браво! Я хлопал. Одной загогулиной это выходит тихо.',
  'Уже всё? Я только выучил припев.',
  'Хороший клип. В конце я почти разогнулся.',
];

export const clipEnded = (): string => pick(Math.random, applause);
