import { expect, it } from 'vitest';
import { FileFormatHelper } from './FileFormatHelper';

it.each([
  ['the usual file types where all are allowed', [], 'DOC, PPT, PDF, JPG, PNG, MP3, AAC, MP4, WEBM'],
  ['the allowed ones where others are not', ['pdf', 'png'], 'PDF, PNG'],
])('names %s', (_, allowed, named) => {
  expect(FileFormatHelper.getSupportedFormatsInfo(allowed)).toContain(named);
});
