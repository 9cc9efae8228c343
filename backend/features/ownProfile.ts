import { findAccount } from '../data/accounts.ts';
import { fieldDefinitions } from '../data/userFields.ts';
import { badRequest, notAllowed } from '../router.ts';
import { memberRoute } from '../sessions.ts';

/** Changes that people make to their own profile. */
export const ownProfileRoutes = [
  memberRoute('POST', '/main/api/user/saveUser', ({ body }, me) => {
    if (Number(body.userId) !== me.userId) throw notAllowed();
    if (!String(body.firstName ?? '').trim()) throw badRequest('The first name is missing.');
    const holder = findAccount(String(body.email ?? ''));
    if (holder && holder !== me) throw badRequest('This e-mail address belongs to somebody else.');
    for (const field of ['firstName', 'lastName', 'email', 'mobileNumber'] as const) {
      if (typeof body[field] === 'string') me[field] = body[field];
    }
    for (const { fieldId, fieldValue } of body.organizationalMetaDataFields ?? []) {
      const definition = fieldDefinitions.find((one) => one.fieldId === fieldId);
      if (definition?.allowedValues.some(({ listItemId }) => listItemId === fieldValue)) {
        me.fields[fieldId] = fieldValue;
      }
    }
    // An address means that the picture stays as it is: a new one comes as Base64.
    if (body.userImage && !/^https?:/.test(body.userImage)) {
      me.picture = `data:image/jpeg;base64,${body.userImage}`;
    }
    return true;
  }),
];
