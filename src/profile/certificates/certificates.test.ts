import { afterEach, expect, it, vi } from 'vitest';
import { fakeServer } from '../../../test/fakeServer';
import { signInWith } from '../../../test/signInWith';
import { getLinkedinAddCertificationUrl } from './getLinkedinAddCertificationUrl';
import { saveUserCertificate } from './requests';
import { sortCertificates, type UserCertificate } from './UserCertificate';

const certificate: UserCertificate = {
  userCertificateId: 3,
  courseAccreditationName: 'Rope & rescue',
  issuingAuthority: 'korval-platform',
  issuedOn: '2024-01-15T10:00:00',
  validUntil: '',
  certificateImageUrl: 'https://files.test/3.jpg',
};

const server = fakeServer();
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

it.each([
  ['Pacific/Honolulu', '2027-06-20T08:00:00Z'],
  ['Europe/Copenhagen', '2027-06-20T08:00:00Z'],
  ['Pacific/Auckland', '2027-06-20T08:00:00Z'],
])('sends the days that somebody picked in %s, and none in the future', async (zone, now) => {
  vi.stubEnv('TZ', zone);
  vi.useFakeTimers({ now: new Date(now) });
  signInWith({});
  server.answer('saveUserCertificate', {});
  const save = (issuedOn: Date) =>
    saveUserCertificate({
      issuingAuthority: 'Red Cross',
      courseAccreditationName: `First aid ${zone}`,
      issuedOn,
      validUntil: new Date(2028, 0, 1),
      photo: 'AAAA',
    });
  await save(new Date(2026, 0, 1));
  expect(server.bodyOf('saveUserCertificate')).toMatchObject({
    issuedOn: '2026-01-01T10:30:00.000Z',
    validUntil: '2028-01-01T10:30:00.000Z',
  });
  await save(new Date());
  expect(Date.parse(server.bodyOf('saveUserCertificate').issuedOn)).toBeLessThanOrEqual(Date.now());
});

it('fills LinkedIn’s form with the known details', () => {
  signInWith({}, { getUserCertificateIssuingAuthority: () => 'Nordwind Academy' });
  const query = (more = {}) =>
    Object.fromEntries(new URL(getLinkedinAddCertificationUrl({ ...certificate, ...more })).searchParams);
  expect(query()).toEqual({
    startTask: 'CERTIFICATION_NAME',
    name: 'Rope & rescue',
    organizationName: 'Nordwind Academy',
    issueYear: '2024',
    issueMonth: '1',
    certUrl: 'https://files.test/3.jpg',
    certId: '3',
  });
  expect(query({ validUntil: '2025-12-31T10:00:00' })).toMatchObject({
    expirationYear: '2025',
    expirationMonth: '12',
  });
});

it('sorts certificates that never expire last, or first in descending order', () => {
  const certificates = ['2025', '', '2024'].map((validUntil) => ({ ...certificate, validUntil }));
  const sorted = (order: 'asc' | 'desc') =>
    sortCertificates(certificates, 'validUntil', order).map(({ validUntil }) => validUntil);
  expect(sorted('asc')).toEqual(['2024', '2025', '']);
  expect(sorted('desc')).toEqual(['', '2025', '2024']);
});
