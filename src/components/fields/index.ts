// Input rows. Most …Row components are bound to a form in the store by a type-checked `model` path. The …Field
// components are controlled through props.
export { ChoiceField, ChoiceRow, type Choices } from './ChoiceRow';
export { ClockRow } from './ClockRow';
export { CountRow, StepRow } from './CountRow';
export { DateField, DateRow, SpanRows } from './DateRow';
export { PeriodRow, ScoreMethodRow } from './ScoreRows';
export { SwitchField, SwitchRow } from './SwitchRow';
export { TextField } from './TextField';
export { FieldErrors, TextRow } from './TextRow';
