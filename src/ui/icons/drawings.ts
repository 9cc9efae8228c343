import { glyphs } from './glyphs';
import { findVectorIcon } from './vectorIcons';

export const drawings = { glyphs, findVectorIcon };
