import { expect, it } from 'vitest';
import { signInWith } from '../../../test/signInWith';
import { getLinkedinAddCertificationUrl } from './getLinkedinAddCertificationUrl';
import { sortCertificates, type UserCertificate } from './UserCertificate';

const certificate: UserCertificate = {
  userCertificateId: 3,
  courseAccreditationName: 'Rope & rescue',
  issuingAuthority: 'korval-platform',
  issuedOn: '2024-01-15T10:00:00',
  validUntil: '',
  certificateImageUrl: 'https://files.test/3.jpg',
};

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
