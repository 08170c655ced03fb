import { Contact, ContactField, requestPermissionsAsync } from 'expo-contacts';

/** A contact who has an e-mail address, with the first of their addresses. */
export interface EmailContact {
  email: string;
  name: string;
  thumbnailPath: string;
}

/** In the address book's order. Undefined if the permission was refused, and in browsers. */
export async function readContacts(): Promise<EmailContact[] | undefined> {
  if (!(await requestPermissionsAsync()).granted) return undefined;
  const people = await Contact.getAllDetails([
    ContactField.FAMILY_NAME,
    ContactField.GIVEN_NAME,
    ContactField.EMAILS,
    ContactField.THUMBNAIL,
  ]);
  return people.flatMap(({ familyName, givenName, emails, thumbnail }) => {
    const email = emails.find(({ address }) => address)?.address;
    const name = [familyName, givenName].filter(Boolean).join(' ');
    return email ? { email, name, thumbnailPath: thumbnail ?? '' } : [];
  });
}
