import type { Reaction } from '#shell/neighbours/pinnet.ts';
import type { ZevvoVideo } from '#shell/neighbours/zevvo.ts';
import type { PageKey } from '#shell/sites/hosts.ts';
import { winManager } from '#shell/windows.ts';
import { answer, isFresh, mayRemark } from '../hooks.ts';
import { appPinnet } from '../pinnet.ts';
import { siteLines } from '../web/lines.ts';
import { lumewaySiteReaction, onLumewayDownloaded } from '../web/lumeway.ts';
import { siteOffers } from '../web/offers.ts';
import { clipEnded, poligonReaction } from '../web/poligon.ts';
import { identifySkyglassPageKey, skyglassReactions } from '../web/skyglass.ts';
import { onZevvoComment, zevvoNotes, zevvoReaction } from '../web/zevvo.ts';

/** Long enough to see the page first. */
const looksFirst = 1200;

/** In one evening; more would be a guide who never stops talking. */
const mostRemarks = 5;
let remarks = 0;

const wants = () => mayRemark() && appPinnet.opt('siteReactions') !== false;
const hasSaidEnough = () => remarks >= mostRemarks && appPinnet.annoyance !== 'chaos';

function say({ text, actions, mood, onShow }: Reaction): void {
  appPinnet.speak(text, actions, mood, undefined, { about: winManager.activeWindowId ?? undefined });
  onShow?.(appPinnet);
  window.pinnetTalk?.countReaction('site');
}

/** What it has to say of a page, if it has not said it lately. */
function siteReaction(key: string, address: string): Reaction | undefined {
  if (key === 'lumeway') return lumewaySiteReaction(address);
  if (hasSaidEnough()) return undefined;
  const line = siteLines[key as PageKey];
  const special = { zevvo: zevvoReaction, poligon: poligonReaction, ...siteOffers }[key as PageKey];
  const reaction = special?.() ?? (line && { mood: line[0], text: line[1] });
  return reaction && isFresh(`site:${key === 'zevvo' ? address : key}`) ? reaction : undefined;
}

let looking: ReturnType<typeof setTimeout> | undefined;

answer({
  onNavigateVoyant(address) {
    clearTimeout(looking);
    if (appPinnet.speech.about && appPinnet.speech.about === winManager.activeWindowId) appPinnet.hideBalloon();
    if (!wants()) return;
    looking = setTimeout(() => {
      const { appVoyant } = window;
      const isShown = appVoyant?.currentWin?.life.ended === false && appVoyant.currentUrl === address;
      if (!isShown || !wants()) return;
      const reaction = siteReaction(appVoyant.identifyPageKey(address), address);
      if (!reaction) return;
      remarks++;
      say(reaction);
    }, looksFirst);
  },

  onNavigateSkyglass(address) {
    if (!wants() || !/^https?:/i.test(address.trim())) return;
    const key = identifySkyglassPageKey(address) ?? 'other';
    if (isFresh(`web:${key}`)) say(skyglassReactions[key]);
  },

  onPoligonClipEnded() {
    appPinnet.enjoyMusic(0);
    if (wants() && isFresh('clip-ended')) say({ mood: '🎵', text: clipEnded() });
  },

  onZevvoEnded(video) {
    const site = window.zevvoSite;
    if (site && wants()) appPinnet.speak(zevvoNotes(site, video as ZevvoVideo).end, [], '📺', 6000);
  },

  onZevvoComment: (video, text) => onZevvoComment(video as ZevvoVideo, text),
  onLumewayDownloaded,
});
