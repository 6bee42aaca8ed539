import type { TextPair } from '#shell/texts.ts';
import { isLosing } from '../rules/votes.ts';
import type { UI } from '../ui.ts';

const question: TextPair = [
  'Спектакль ещё идёт. Уйти через партер, по ногам?',
  'The show is still on. Leave through the stalls, over everybody’s feet?',
];

/** Nobody leaves the stage by a slip of the hand. */
export function isPlaying(ui: UI): boolean {
  return ui.screen === 'game' && !!ui.player && !ui.lesson && ui.g!.winner < 0;
}

export function mayClose(ui: UI): boolean {
  return ui.panels.mayClose(isPlaying(ui), question);
}

export function leaveMatch(ui: UI): void {
  void ui.panels.leave(isPlaying(ui), () => ui.go('title'), question);
}

export function surrender(ui: UI): void {
  const { g, player, S } = ui;
  if (!g || !player) return;
  ui.close();
  if (g.time < 900) {
    ui.news.remark(S.surrenderEarly);
    return;
  }
  if (!isLosing(g, player.team)) {
    ui.news.remark(`${S.surrenderVote}: 1/5 — ${S.surrenderFail}`);
    return;
  }
  ui.news.remark(`${S.surrenderVote}: 4/5`);
  const heart = g.structs.find(({ kind, team }) => kind === 'nexus' && team === player.team);
  if (heart) g.killUnit(heart);
}

/** Answers whether all of it could be kept. */
export function recordResult(ui: UI, winner: number): void {
  const { player, profile, coll } = ui;
  if (!player) return;
  const isWon = winner === player.team;
  profile[isWon ? 'wins' : 'losses']++;
  const record = (profile.champ[player.cid] ??= { w: 0, l: 0 });
  record[isWon ? 'w' : 'l']++;
  const isKept = ui.storedProfile.keep(profile);
  const hasChest = coll.addChest(player.cid) !== undefined;
  ui.reward(hasChest);
  if (hasChest) ui.saveColl();
  if (!isKept)
    ui.news.tell(ui.lang === 'en' ? 'The result could not be saved.' : 'Результат не удалось сохранить.', '#ff9070');
}
