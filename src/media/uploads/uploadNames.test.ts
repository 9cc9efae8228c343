import { expect, it } from 'vitest';
import { uploadNames } from './uploadNames';

it.each<[string | undefined, string | undefined, boolean, string, boolean]>([
  ['My Clip.mp4', 'video/mp4', false, 'My_Clip.mp4', true],
  ['clip', 'video/mp4', false, 'clip.mp4', true],
  ['clip.MP4', 'video/mp4', false, 'clip.MP4', true],
  ['clip.mov', undefined, false, 'clip.mov', true],
  ['clip', 'video/quicktime', false, 'clip', false],
  ['photo.jpg', 'image/jpeg', true, 'photo', false],
  ['.jpg', 'image/jpeg', true, '.jpg', false],
  [undefined, undefined, true, '', false],
])('sends "%s" of type %s (profile picture: %s) as "%s"', (fileName, type, isProfile, formName, isVideo) => {
  expect(uploadNames({ fileName, type }, isProfile)).toMatchObject({ formName, isVideo });
});
