import { Audio } from './audio.ts';
import { RADIO } from './radio.ts';
import { City } from './rules/city.ts';
import * as core from './rules/core.ts';
import { Game } from './rules/game.ts';
import { Mission } from './rules/missions.ts';
import { Net } from './rules/net.ts';
import { PEDS, PICKUPS, WEAPON_ORDER, WEAPONS } from './rules/people.ts';
import { Sites } from './rules/sites.ts';
import { Tram } from './rules/trams.ts';
import { VEHICLES } from './rules/vehicles.ts';
import { World } from './rules/world.ts';
import { Yards } from './rules/yards.ts';
import { story } from './story/index.ts';
import { UI } from './ui.ts';
import { Renderer } from './view/renderer.ts';

/** What others find on the page. */
export const Streetline90 = {
  ...core,
  UI,
  Audio,
  City,
  Game,
  Mission,
  Net,
  Renderer,
  Sites,
  Tram,
  World,
  Yards,
  PEDS,
  PICKUPS,
  RADIO,
  VEHICLES,
  WEAPONS,
  WEAPON_ORDER,
  ...story,
};
Object.assign(window, { Streetline90 });
