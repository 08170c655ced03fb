// Input rows. Most …Row components are bound to a form in the store by a type-checked `model` path. The …Field
// components are controlled through props.
export { ChoiceField, ChoiceRow, type Choices } from './ChoiceRow';
export { CountButtons, CountInput } from './CountInput';
export { SwitchField, SwitchRow } from './SwitchRow';
export { TextField } from './TextField';
export { FieldErrors, TextRow } from './TextRow';
export { TimeInput } from './TimeInput';
