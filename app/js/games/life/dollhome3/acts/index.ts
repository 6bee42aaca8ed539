/*
 * Loads the action modules, registers uses, then socials, and exports ACTS.
 */
import './home.ts';
import './hobby.ts';
import './town.ts';
import { defineSocials } from './social.ts';
import { defineUses } from './uses.ts';

defineUses();
defineSocials();

export { ACTS } from '../rules/action.ts';
