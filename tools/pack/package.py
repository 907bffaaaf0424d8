"""The package folder: writes a file only when one of its inputs has changed, and removes files that are no longer packed."""
import hashlib
import json
import os
import re


class InputError(Exception):
    """An error in the input; `place` is (file, line)."""

    def __init__(self, place, what):
        super().__init__(what)
        self.place, self.what = place, what

    def __str__(self):
        return f'{self.place[0]}:{self.place[1]}: error: {self.what}'


def read(path):
    with open(path, 'rb') as file:
        return file.read()


def enumeration(text):
    """{name: number} of a C++ enumeration, given as `NONE, BEAT = 3, GATHER` or as the header with it."""
    names, next_one = {}, 0
    for name, value in re.findall(r'(\w+)(?: = (\d+))?\s*(?:[,)}]|$)', re.sub('//.*', '', text)):
        names[name] = int(value or next_one)
        next_one = names[name] + 1
    return names


def wire(name):
    """The enumeration of that name in wire/, with names such as `look-in-grass`."""
    names = re.search(name + r',(.*?)\)', read(f'wire/{name}.h').decode(), re.S)[1]
    return {name.lower().replace('_', '-'): number for name, number in enumeration(names).items()}


def digest(data):
    return hashlib.sha256(data).hexdigest()


def files(folder, ending=''):
    """All files below a folder, sorted, without hidden ones. The folder may not exist yet."""
    found = []
    for at, folders, names in os.walk(folder):
        folders[:] = [name for name in folders if name[0] != '.']
        found += [os.path.join(at, name) for name in names if name[0] != '.' and name.endswith(ending)]
    return sorted(found)


def write(path, data):
    """Replaces the file atomically, since the game may be reading it."""
    os.makedirs(os.path.dirname(path), exist_ok=True)
    with open(path + '~', 'wb') as file:
        file.write(data)
    os.replace(path + '~', path)


def signature(inputs):
    """A text that changes with the inputs. It contains the time and size of inputs that are files, and the others themselves."""
    parts = []
    for item in inputs:
        try:
            stat = os.stat(item)
            parts.append(f'{item} {stat.st_mtime_ns} {stat.st_size}')
        except (OSError, ValueError):
            parts.append(str(item))
    return '\n'.join(parts)


class Package:
    def __init__(self, folder, tools):
        self.folder = folder
        self.state_file = folder + '.json'
        self.before = {'tools': signature(tools), 'files': {}, 'groups': {}}
        try:
            with open(self.state_file) as file:
                state = json.load(file)
            if state['tools'] == self.before['tools']:
                self.before = state
            else:  # the tools have changed: packs everything again, and still removes old files
                self.before['files'] = dict.fromkeys(state['files'], '')
        except (OSError, ValueError, KeyError):
            pass
        self.now = {'tools': self.before['tools'], 'files': {}, 'groups': {}}
        self.refused = []

    def refuse(self, place, what):
        """Records an error and continues, so that one run reports all errors."""
        self.refused.append(InputError(place, what))

    def put(self, path, inputs, make):
        """Packs the result of make() as `path`, which starts with a slash, unless the inputs are unchanged (see signature())."""
        sign = signature(inputs)
        if self.before['files'].get(path) != sign or not os.path.exists(self.folder + path):
            refused = len(self.refused)
            try:
                data = make()
            except InputError as error:
                self.refused.append(error)
            if len(self.refused) == refused:
                write(self.folder + path, data)
            else:
                sign = ''  # keeps the old file; the next run tries again
        self.now['files'][path] = sign

    def group(self, name, inputs, make):
        """For a make() that packs several files from the same inputs. It isn't called while the inputs are unchanged."""
        sign = signature(inputs)
        old_sign, paths = self.before['groups'].get(name, ['', []])
        if sign == old_sign and all(os.path.exists(self.folder + path) for path in paths):
            self.now['files'].update((path, self.before['files'][path]) for path in paths)
        else:
            others, refused = set(self.now['files']), len(self.refused)
            make()
            paths = sorted(self.now['files'].keys() - others)
            sign = sign if len(self.refused) == refused else ''
        self.now['groups'][name] = [sign, paths]

    def finish(self):
        for path in self.before['files'].keys() - self.now['files'].keys():
            if os.path.exists(self.folder + path):
                os.remove(self.folder + path)
        if self.refused:  # other files may depend on the failed ones, so the next run packs everything
            if os.path.exists(self.state_file):
                os.remove(self.state_file)
        elif self.now != self.before:
            write(self.state_file, json.dumps(self.now, ensure_ascii=False, indent=0).encode())
