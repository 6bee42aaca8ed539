import { typeInto } from '#kits/games/field.ts';
import type { UI } from '../ui.ts';
import { H, W } from '../view/renderer.ts';

/** What is written in the chat: to the others, or a code. */
export function sendChat(ui: UI, text: string): void {
  const { g } = ui;
  if (!g) return;
  if (text.startsWith('-') && !g.cheats) ui.chat.push({ from: '', text: ui.S('cheatsRefused'), sys: true });
  // Whoever only watches has no hero to speak from.
  else if (ui.player) g.chat(ui.player, text);
  else ui.chat.push({ from: ui.profile.name, text });
}

export function rename(ui: UI): void {
  typeInto(
    ui.stage,
    { x: 280 / W, y: 98 / H, width: 354 / W, height: 20 / H, text: ui.profile.name, most: 16 },
    (name) => {
      if (name) ui.changeProfile({ name });
    },
  );
}
