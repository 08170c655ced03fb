// Rows to enter something. Those named …Row write into a form of the store: `model` is the path, and the compiler knows
// what stands there. Their twins named …Field take a value and say when it changes.
export { ChoiceField, ChoiceRow, type Choices } from './ChoiceRow';
export { ClockRow } from './ClockRow';
export { CountRow, StepRow } from './CountRow';
export { DateField, DateRow, SpanRows } from './DateRow';
export { PeriodRow, ScoreMethodRow } from './ScoreRows';
export { SwitchField, SwitchRow } from './SwitchRow';
export { TextField } from './TextField';
export { FieldErrors, TextRow } from './TextRow';
