import { createContext } from 'react';

/**
 * False while another tab or screen covers the field. Its dialogs lie over everything, and one that opens by itself or
 * waits for a reply would be in the way there.
 */
export const FieldInViewContext = createContext(true);
