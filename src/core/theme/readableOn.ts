import { colord, extend } from 'colord';
import a11y from 'colord/plugins/a11y';
import names from 'colord/plugins/names';

extend([a11y, names]);

const READABLE = 4.5;

/** The wanted text colour if it has this contrast to the background, otherwise white or black. */
export function readableOn(background: string, wanted = '#FFFFFF', contrast = READABLE): string {
  const ground = colord(background);
  if (ground.contrast(wanted) >= contrast) return wanted;
  return ground.contrast('#FFFFFF') >= ground.contrast('#000000') ? '#FFFFFF' : '#000000';
}
