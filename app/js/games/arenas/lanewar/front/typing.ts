import { typeInto } from '#kits/games/field.ts';
import type { UI } from '../ui.ts';
import { H, W } from '../view/renderer.ts';
import { PROF_KEY } from './kept.ts';

export function openChat(ui: UI): void {
  if (!ui.player || ui.chatOpen) return;
  ui.chatOpen = true;
  typeInto(ui.stage, { x: 62 / W, y: 444 / H, width: 410 / W, height: 16 / H, most: 90 }, (text) => {
    if (text !== undefined) ui.sendChat(text);
    ui.chatOpen = false;
  });
}

export function sendChat(ui: UI, typed: string): void {
  const text = typed.trim();
  const { g } = ui;
  ui.chatOpen = false;
  if (!text || !g) return;
  if (text.startsWith('-') && !g.cheats) {
    ui.pushChat({ from: '', text: ui.S('cheatsRefused'), sys: true });
    return;
  }
  // Whoever only watches has no hero to speak from.
  if (ui.player) g.chat(ui.player, text);
  else ui.pushChat({ from: ui.profile.name, text });
}

export function rename(ui: UI): void {
  typeInto(
    ui.stage,
    { x: 280 / W, y: 98 / H, width: 354 / W, height: 20 / H, text: ui.profile.name, most: 16 },
    (name) => {
      if (!name) return;
      ui.profile = { ...ui.profile, name };
      ui.keep(PROF_KEY, ui.profile);
    },
  );
}
