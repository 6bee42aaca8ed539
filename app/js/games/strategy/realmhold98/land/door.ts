/*
 * Importing this module installs an opener that builds a new MapView on each call.
 */
import { setMapDoor } from '../front/map-door.ts';
import { MapView } from './map-view.ts';

setMapDoor({ open: (ui, game) => new MapView(ui, game) });
