/*
 * Keeps one table of what the player can do, with the name shown for each action and the inputs
 * that trigger it, and derives two look-ups from it: `actions` for the names and `keys` for the
 * inputs.
 */
import type { Line } from '#kits/games/words.ts';

export type Action =
  | 'forward'
  | 'back'
  | 'left'
  | 'right'
  | 'sprint'
  | 'crouch'
  | 'walk'
  | 'jump'
  | 'strike'
  | 'guard'
  | 'kick'
  | 'act'
  | 'carry'
  | 'bandage'
  | 'reload'
  | 'torch'
  | 'shield'
  | 'bag'
  | 'map'
  | 'deeds'
  | 'orders'
  | 'camera'
  | 'melee'
  | 'bow'
  | 'crossbow'
  | 'throw'
  | 'nextArm'
  | 'lastArm'
  | 'save'
  | 'load';

/**
 * Key codes name the place of a key and not its letter, so `KeyW` stays where it is on a Russian
 * layout. The type checks each id but not that all are there: a new `Action` needs its own row
 * here, or both look-ups give undefined for it without a compile error. If an id stood here twice,
 * the later row would win.
 */
const rows: readonly (readonly [Action, string, readonly string[]])[] = [
  ['forward', 'Вперёд', ['KeyW', 'ArrowUp']],
  ['back', 'Назад', ['KeyS', 'ArrowDown']],
  ['left', 'Влево', ['KeyA', 'ArrowLeft']],
  ['right', 'Вправо', ['KeyD', 'ArrowRight']],
  ['sprint', 'Бежать', ['ShiftLeft', 'ShiftRight']],
  ['crouch', 'Присесть', ['KeyC', 'ControlLeft']],
  ['walk', 'Шагом', ['KeyX', 'CapsLock']],
  ['jump', 'Прыгнуть', ['Space', 'Pad0']],
  ['strike', 'Удар: держать, повести мышью, отпустить', ['Mouse0', 'Pad7']],
  ['guard', 'Защита: держать, повести мышью', ['Mouse2', 'Pad6']],
  ['kick', 'Пнуть', ['KeyF', 'Pad1']],
  ['act', 'Взять, поговорить, обыскать', ['KeyE', 'Pad2']],
  ['carry', 'Поднять, положить, отдать', ['KeyG']],
  ['bandage', 'Перевязать', ['KeyB']],
  ['reload', 'Взвести арбалет, выдернуть застрявшее', ['KeyR']],
  ['torch', 'Факел', ['KeyT']],
  ['shield', 'Щит в руку и за спину', ['KeyZ']],
  ['bag', 'Сумка и тело', ['Tab', 'KeyI']],
  ['map', 'Карта', ['KeyM']],
  ['deeds', 'Дела', ['KeyJ']],
  ['orders', 'Приказы отряду', ['KeyQ']],
  ['camera', 'Вид со спины', ['KeyV']],
  ['melee', 'Своё оружие', ['Digit1']],
  ['bow', 'Лук или арбалет', ['Digit2']],
  ['crossbow', 'Арбалет', ['Digit3']],
  ['throw', 'Метать', ['Digit4']],
  ['nextArm', 'Следующее оружие', ['WheelDown', 'PadRight']],
  ['lastArm', 'Прежнее оружие', ['WheelUp', 'PadLeft']],
  ['save', 'Быстрое сохранение', ['F5']],
  ['load', 'Быстрая загрузка', ['F9']],
];
export const actions = Object.fromEntries(rows.map(([id, name]) => [id, name])) as Readonly<Record<Action, Line>>;
/**
 * The empty place in the pattern skips the name.
 */
export const keys = Object.fromEntries(rows.map(([id, , codes]) => [id, codes])) as Readonly<
  Record<Action, readonly string[]>
>;
