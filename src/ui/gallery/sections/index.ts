import type { GallerySection } from '../GallerySection';
import { boxes } from './boxes';
import { buttons } from './buttons';
import { colors } from './colors';
import { controls } from './controls';
import { details } from './details';
import { dialogs } from './dialogs';
import { lists, placeholders } from './lists';
import { loading } from './loading';
import { emptyViews, htmlTexts } from './pages';
import { glyphs, images, vectorPictures } from './pictures';
import { sheets } from './sheets';
import { texts } from './texts';

export const sections: GallerySection[] = [
  buttons,
  dialogs,
  boxes,
  texts,
  controls,
  sheets,
  details,
  htmlTexts,
  emptyViews,
  loading,
  lists,
  placeholders,
  glyphs,
  vectorPictures,
  images,
  colors,
];
