import { Contact, ContactField, requestPermissionsAsync } from 'expo-contacts';

/** Somebody in the phone's address book who has an e-mail address: the first of theirs. */
export interface Reachable {
  email: string;
  name: string;
  thumbnailPath: string;
}

/** In the order of the address book; nothing where the user doesn't let the app in. Browsers have none to read. */
export async function readContacts(): Promise<Reachable[] | undefined> {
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
