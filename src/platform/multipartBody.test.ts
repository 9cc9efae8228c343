import { expect, it } from 'vitest';
import { multipartFrame } from './multipartBody';

it('puts the fields before the file, and lets no name break out of its header', () => {
  const file = { fieldName: 'file', fileName: 'a"\r\nX-Evil: 1.pdf', mimeType: 'application/pdf' };
  const { head, tail } = multipartFrame('b1', [{ name: 'part', value: '1' }], file);
  expect(`${head}%PDF${tail}`.split('\r\n')).toEqual([
    '--b1',
    'Content-Disposition: form-data; name="part"',
    '',
    '1',
    '--b1',
    'Content-Disposition: form-data; name="file"; filename="a%22%0D%0AX-Evil: 1.pdf"',
    'Content-Type: application/pdf',
    '',
    '%PDF',
    '--b1--',
    '',
  ]);
});
