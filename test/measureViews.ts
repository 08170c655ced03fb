import { View } from 'react-native';

/** A floating button measures itself before it unfolds. In tests, views never answer unless this was called. */
export function measureViews() {
  const { measureInWindow } = (View as unknown as { prototype: { measureInWindow: jest.Mock } }).prototype;
  measureInWindow.mockImplementation((onMeasured) => onMeasured(0, 0, 56, 56));
}
