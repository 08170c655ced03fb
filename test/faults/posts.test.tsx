import { testFaults } from './faultTable';

const { store } = globalThis.standIn;
const titles = ['Bring water', 'Bring gloves'] as const;

testFaults('a new post', {
  call: /POST .*\/posts$/,
  async prepare({ open, press, type }, variant) {
    await open('posts');
    await press('Add');
    await press(/^Post/);
    await type('Title', titles[variant]);
    return 'POST';
  },
  stored: (variant) => store.where('posts', { title: titles[variant] }).length,
  failureText: /^The post “Bring \w+” was not saved/,
  field: { name: 'title', value: titles[0] },
  mayDoubleAfterLostReply: true,
});
