/*
 * Supplies the Romanian text of the same licence, in the same Wording shape and paragraph order as
 * the Portuguese one, so section numbers and lettered clauses line up between the two. Addresses
 * come from the shared links object instead of being typed into the translation, so changing an
 * entry there reaches both languages without touching the prose. Clause numbers get no such help:
 * they are literal text, and a section added or moved in one language has to be moved in the other
 * to keep them parallel. The module only builds and exports this constant.
 */
import { links, type Wording } from '../../wording';

/**
 * Sections 19 and 20 differ in layout from the others: the heading is a paragraph of its own and
 * the lettered clauses follow as separate entries, five under 19 and four under 20, whereas
 * elsewhere heading and body share one string. An index therefore does not equal a section number;
 * with the empty entry, title, notice and unnumbered paragraphs in front, section 1 is at index 3
 * and section 2 at index 7. The survival paragraph after 18 writes ranges with a dash, 17–21 and
 * 36–40, so a search for "18" or "38" will miss it when renumbering.
 */
export const ro: Wording = [
  [],
  ['CONTRACT DE LICENȚĂ PENTRU UTILIZATORUL FINAL'],
  [
    'NOTIFICARE PRIVIND SOLUȚIONAREA LITIGIILOR. Prezentul contract se încheie între dumneavoastră și societatea indicată ca producător pe dispozitiv și pe ambalajul acestuia („noi” și „nostru”). Dacă apare o neînțelegere, se aplică secțiunea 37: mai întâi căutăm împreună o soluție și abia apoi poate decide o instanță. Citiți cu atenție această secțiune înainte de a accepta.',
  ],
  [
    '1. OBIECTUL CONTRACTULUI. Prezentul contract privește această aplicație, software-ul care rulează pe dispozitivul de stocare, serviciile online care le conectează și toate actualizările și instrucțiunile pe care le furnizăm pentru ele, denumite împreună „Software-ul”. „Dispozitiv” înseamnă dispozitivul nostru de stocare pe care îl utilizați cu Software-ul. „Conținut” înseamnă fotografiile, videoclipurile, documentele și celelalte fișiere pe care dumneavoastră sau persoanele pe care le invitați le păstrați pe un Dispozitiv ori le trimiteți prin Software. Software-ul vă este licențiat, nu vândut. Dispozitivul are propria garanție limitată.',
  ],
  [
    'ATINGÂND BUTONUL DE ACCEPTARE ORI INSTALÂND SAU UTILIZÂND SOFTWARE-UL, ACCEPTAȚI PREZENTUL CONTRACT. CONFIRMAȚI TOTODATĂ CĂ AȚI CITIT DECLARAȚIA NOASTRĂ DE CONFIDENȚIALITATE DE LA ',
    links.privacyInCapitals,
    ' ȘI CĂ VEȚI RESPECTA POLITICA NOASTRĂ DE UTILIZARE ACCEPTABILĂ DE LA ',
    links.conductInCapitals,
    '.',
  ],
  [
    'DACĂ NU ACCEPTAȚI PREZENTUL CONTRACT, NU INSTALAȚI ȘI NU UTILIZAȚI SOFTWARE-UL. ÎN ACEST CAZ PUTEȚI RETURNA DISPOZITIVUL MAGAZINULUI DE LA CARE L-AȚI CUMPĂRAT, POTRIVIT CONDIȚIILOR DE RETUR ALE ACESTUIA ȘI LEGII APLICABILE ACHIZIȚIEI.',
  ],
  [
    'Puteți accepta prezentul contract numai dacă aveți vârsta necesară pentru a încheia un contract în locul în care locuiți. În caz contrar, un părinte sau tutore trebuie să îl citească și să îl accepte pentru dumneavoastră. Dacă utilizați Software-ul pentru o întreprindere sau altă organizație, acceptați contractul în numele ei și confirmați că aveți acest drept; „dumneavoastră” desemnează atunci și organizația.',
  ],
  [
    '2. LICENȚA DUMNEAVOASTRĂ. Cât timp respectați prezentul contract, puteți instala și utiliza Software-ul pe telefoanele, tabletele și computerele pe care le dețineți sau le controlați și pe Dispozitiv, pentru a stoca, vizualiza, partaja și proteja Conținutul. Permisiunea este personală, gratuită, neexclusivă și poate fi retrasă numai potrivit secțiunii 23. Puteți face o copie de rezervă a Software-ului instalabil. Păstrăm toate drepturile pe care contractul nu vi le acordă expres.',
  ],
  [
    '3. CONFIDENȚIALITATE. Pentru a funcționa, Software-ul are nevoie de unele informații despre dumneavoastră, despre Dispozitiv și despre modul de utilizare. Declarația noastră de confidențialitate arată ce colectăm, de ce, cât timp păstrăm datele și ce opțiuni aveți. O puteți citi la ',
    links.privacy,
    '. Conținutul rămâne pe Dispozitiv. Nu îl consultăm decât la cererea dumneavoastră, de exemplu când solicitați asistență, sau când legea ne obligă.',
  ],
  [
    '4. UTILIZARE ACCEPTABILĂ. Răspundeți pentru ceea ce dumneavoastră și persoanele invitate faceți cu Software-ul. Vă obligați să respectați politica noastră de utilizare acceptabilă, care face parte din prezentul contract și poate fi citită la ',
    links.conduct,
    '. În special, nu utilizați Software-ul pentru a încălca legea, a vătăma sau hărțui alte persoane, a răspândi programe dăunătoare ori a stoca sau partaja materiale pe care nu aveți dreptul să le folosiți.',
  ],
  [
    '5. ACTUALIZĂRI. Putem furniza actualizări care corectează defecte, elimină breșe de securitate ori adaugă, modifică sau elimină funcții. Pentru siguranța Dispozitivului, Software-ul poate căuta și instala actualizări fără a vă întreba de fiecare dată; dacă setările Dispozitivului vă permit să alegeți momentul, alegerea este respectată. Unele funcții pot să nu fie disponibile până la instalarea unei actualizări. Actualizările fac parte din Software și sunt supuse prezentului contract, dacă nu au condiții proprii.',
  ],
  [
    '6. SECURITATE. Ne străduim să protejăm Software-ul împotriva atacurilor, dar niciun produs conectat nu este lipsit de orice risc. Contribuiți și dumneavoastră: alegeți o parolă puternică, nefolosită în altă parte, păstrați-o secretă, instalați prompt actualizările și eliminați persoanele și telefoanele care nu mai trebuie să aibă acces. Anunțați-ne imediat dacă bănuiți că cineva v-a folosit contul fără permisiune.',
  ],
  [
    'Dacă descoperiți o vulnerabilitate în Software, semnalați-ne-o înainte de a o divulga altora, ca să îi putem proteja pe toți utilizatorii. Scrieți la ',
    links.securityMailInCapitals,
    ' sau urmați pașii de la ',
    links.security,
    '. Nu vom acționa în justiție pe nimeni care caută vulnerabilități cu bună-credință, nu se atinge de datele altora și ne lasă un termen rezonabil de reacție.',
  ],
  [
    '7. CONTUL DUMNEAVOASTRĂ. Majoritatea funcțiilor necesită un cont. Vă obligați să furnizați informații corecte, să le actualizați și să nu divulgați parola. Prima persoană care configurează un Dispozitiv devine proprietarul lui și poate invita, aproba și elimina alte persoane. Răspundeți pentru tot ce se face prin contul dumneavoastră, cu excepția cazului în care ne-ați anunțat că este folosit abuziv sau abuzul ne este imputabil.',
  ],
  [
    '8. CONȚINUTUL DUMNEAVOASTRĂ. Conținutul vă aparține dumneavoastră sau celui care v-a permis să îl folosiți. Nu revendicăm proprietatea asupra lui. Ne permiteți să îl transmitem, să îl convertim și să îl afișăm numai cât este necesar pentru funcțiile pe care le utilizați, de exemplu pentru a crea o miniatură, a trimite un fișier pe telefon sau a deschide un link partajat de dumneavoastră. Permisiunea încetează la ștergerea Conținutului sau la dezactivarea funcției.',
  ],
  [
    '9. PARTAJARE. Dumneavoastră decideți cine vă poate vedea Conținutul. Oricine primește un link de partajare îl poate deschide și transmite mai departe până când îl eliminați. Cine a salvat deja o copie o păstrează și după oprirea partajării. Înainte de a partaja imagini în care apar alte persoane, asigurați-vă că acestea sunt de acord.',
  ],
  [
    '10. INTERDICȚII. Cu excepția cazului în care legea vă conferă un drept pe care prezentul contract nu îl poate înlătura, nu puteți: (a) să copiați, să vindeți, să închiriați, să împrumutați sau să sublicențiați Software-ul; (b) să îl modificați sau să creați opere derivate; (c) să îl dezasamblați, să îl decompilați sau să încercați altfel să obțineți codul sursă; (d) să îi eludați securitatea sau limitele tehnice; (e) să înlăturați mențiunile privind drepturile de autor sau mărcile; ori (f) să îl folosiți pentru a crea un produs concurent.',
  ],
  [
    '11. SOFTWARE CU SURSĂ DESCHISĂ. Unele părți ale Software-ului sunt puse la dispoziție de terți sub licențe cu sursă deschisă. Pentru acestea, în caz de neconcordanță, licența respectivă prevalează asupra prezentului contract. Mențiunile, precum și modul de obținere a codului sursă atunci când aveți acest drept, se găsesc în setările aplicației și în documentația Dispozitivului.',
  ],
  [
    '12. SERVICII ȘI APLICAȚII ALE TERȚILOR. Software-ul poate funcționa cu servicii, aplicații și dispozitive care nu sunt create de noi, precum un spațiu de stocare în cloud din care importați fișiere sau un televizor pe care redați un videoclip. Producătorii lor răspund pentru ele, iar utilizarea lor este supusă propriilor condiții și reguli de confidențialitate. Ele se pot modifica sau pot înceta, la fel ca funcțiile care depind de ele.',
  ],
  [
    '13. PĂSTRAȚI O A DOUA COPIE. Orice dispozitiv de stocare se poate defecta, pierde sau deteriora. Un Dispozitiv care conține singura copie a Conținutului nu este o copie de rezervă. Păstrați în alt loc cel puțin încă o copie a tot ce este important pentru dumneavoastră. Înainte de a reseta, repara, returna sau dărui un Dispozitiv, copiați Conținutul pe care doriți să îl păstrați, apoi ștergeți datele de pe Dispozitiv.',
  ],
  [
    '14. ACCES DE LA DISTANȚĂ. Pentru a vă permite accesul la Dispozitiv când nu sunteți acasă, Software-ul poate transmite date prin serverele noastre sau poate deschide o conexiune prin routerul dumneavoastră. Accesul de la distanță depinde de conexiunea la internet, de setările rețelei și de servicii pe care nu le controlăm. Uneori poate fi lent sau indisponibil.',
  ],
  [
    '15. MODIFICAREA SERVICIILOR ONLINE. Putem modifica, limita sau înceta, în tot sau în parte, serviciile online, de exemplu din cauza schimbărilor tehnologice sau legislative, pentru a preveni abuzurile ori pentru că un Dispozitiv a ajuns la sfârșitul perioadei de asistență. Dacă o modificare elimină o funcție principală a Dispozitivului, vă vom anunța din timp ori de câte ori este posibil, ca să vă puteți salva Conținutul. Conținutul rămâne pe Dispozitiv și poate fi accesat în rețeaua de acasă cât timp Dispozitivul și software-ul său o permit.',
  ],
  [
    '16. COSTURI. Software-ul este gratuit, dacă nu precizăm clar altfel înainte să comandați ceva. Furnizorul de internet sau operatorul mobil vă poate taxa pentru datele trimise și primite de Software. Puteți limita copiile de rezervă la Wi-Fi din setările aplicației.',
  ],
  [
    '17. PROPRIETATE. Software-ul, designul său, precum și denumirile, siglele și mărcile noastre ne aparțin nouă sau licențiatorilor noștri și sunt protejate de lege. Prezentul contract nu vă conferă niciun drept de a folosi denumirile, siglele sau mărcile noastre.',
  ],
  [
    '18. IDEILE DUMNEAVOASTRĂ. Ne bucurăm să vă aflăm părerea. Dacă ne trimiteți o sugestie, o putem folosi liber, fără plată și fără obligație de confidențialitate. Nu ne trimiteți idei pe care doriți să le păstrați pentru dumneavoastră.',
  ],
  ['Secțiunile 10, 17–21, 24 și 36–40 continuă să se aplice după încetarea contractului.'],
  ['19. CE NU GARANTĂM'],
  [
    'a. SOFTWARE-UL ESTE FURNIZAT „CA ATARE” ȘI „ÎN LIMITA DISPONIBILITĂȚII”. ÎN AFARA CELOR PROMISE EXPRES ÎN PREZENTUL CONTRACT, NOI ȘI FURNIZORII NOȘTRI NU ACORDĂM NICIO GARANȚIE, EXPRESĂ, IMPLICITĂ SAU LEGALĂ.',
  ],
  [
    'b. ÎN SPECIAL, NU ACORDĂM NICIO GARANȚIE IMPLICITĂ DE VANDABILITATE, DE CALITATE SATISFĂCĂTOARE, DE ADECVARE LA UN ANUMIT SCOP, DE TITLU SAU DE NEÎNCĂLCARE A DREPTURILOR.',
  ],
  [
    'c. NU GARANTĂM CĂ SOFTWARE-UL VA FI MEREU DISPONIBIL, CĂ VA FI LIPSIT DE DEFECTE, CĂ FIECARE DEFECT VA FI CORECTAT SAU CĂ NU SE VA PIERDE ORI DETERIORA NICIODATĂ CONȚINUT.',
  ],
  [
    'd. NICIO DECLARAȚIE ORALĂ SAU SCRISĂ A NOASTRĂ, A ANGAJAȚILOR SAU A DISTRIBUITORILOR NOȘTRI NU CONSTITUIE O GARANȚIE DECÂT DACĂ O CONFIRMĂM EXPRES CA ATARE ÎN SCRIS.',
  ],
  [
    'e. Aceste excluderi nu afectează garanția limitată a Dispozitivului și nici garanțiile legale de care beneficiați în calitate de cumpărător.',
  ],
  ['20. LIMITELE RĂSPUNDERII NOASTRE'],
  [
    'a. NOI ȘI FURNIZORII NOȘTRI NU RĂSPUNDEM PENTRU DAUNE INDIRECTE, INCIDENTALE, SPECIALE, PUNITIVE SAU SUBSECVENTE, PENTRU PROFITUL NEREALIZAT, AFACERILE PIERDUTE, CONȚINUTUL PIERDUT SAU DETERIORAT ORI COSTUL RECUPERĂRII CONȚINUTULUI SAU AL ÎNLOCUIRII SOFTWARE-ULUI.',
  ],
  [
    'b. ÎN TOATE CELELALTE CAZURI, SUMA TOTALĂ MAXIMĂ DATORATĂ DE NOI ȘI DE FURNIZORII NOȘTRI ÎN TEMEIUL PREZENTULUI CONTRACT ESTE PREȚUL PLĂTIT PENTRU DISPOZITIVUL CU CARE UTILIZAȚI SOFTWARE-UL.',
  ],
  [
    'c. ACESTE LIMITE SE APLICĂ INDIFERENT DE TEMEIUL JURIDIC AL PRETENȚIEI, INCLUSIV ÎN CAZ DE CULPĂ, ȘI CHIAR DACĂ ȘTIAM CĂ DAUNA SE POATE PRODUCE.',
  ],
  [
    'd. Nimic din prezentul contract nu ne limitează și nu ne exclude răspunderea pentru deces sau vătămare corporală cauzată din culpa noastră, pentru fraudă, pentru daune cauzate cu intenție sau din culpă gravă ori în orice alt caz în care legea nu permite limitarea sau excluderea ei.',
  ],
  [
    '21. PRETENȚIILE TERȚILOR. Dacă cineva formulează o pretenție împotriva noastră pentru că ați utilizat Software-ul cu încălcarea contractului sau din cauza Conținutului stocat ori partajat de dumneavoastră, vă obligați să acoperiți daunele și costurile rezonabile care rezultă pentru noi. Dacă sunteți consumator, aceasta se aplică numai când încălcarea vă este imputabilă. Vă vom informa prompt despre o astfel de pretenție și nu vom încheia o tranzacție pe cheltuiala dumneavoastră fără să vă consultăm.',
  ],
  [
    '22. DURATA CONTRACTULUI. Prezentul contract începe la acceptare și durează până la încetarea sa potrivit secțiunii 23. Îl puteți denunța oricând ștergând Software-ul de pe telefoane, tablete și computere și încetând să îl utilizați pe Dispozitiv.',
  ],
  [
    '23. CÂND ÎL PUTEM REZILIA. Vă putem suspenda accesul sau putem rezilia contractul dacă îl încălcați grav ori repetat sau dacă legea ne obligă. În lipsa unui motiv urgent, precum un pericol pentru alții, vă vom comunica mai întâi încălcarea și vă vom acorda un termen rezonabil de remediere.',
  ],
  [
    '24. EFECTELE ÎNCETĂRII. La încetarea contractului încetează și permisiunea de a utiliza Software-ul și trebuie să ștergeți toate copiile lui. Vă putem șterge contul după un termen rezonabil. Conținutul de pe Dispozitiv nu este afectat; copiați-l înainte de a înceta să utilizați Dispozitivul.',
  ],
  [
    '25. ÎNSTRĂINAREA DISPOZITIVULUI. Dacă vindeți sau dăruiți Dispozitivul, puteți transmite odată cu el software-ul care rulează pe acesta, cu condiția să ștergeți Conținutul, să eliminați Dispozitivul din cont, să nu păstrați nicio copie, iar noul proprietar să accepte prezentul contract. Contul și licența pentru această aplicație nu pot fi transmise.',
  ],
  [
    '26. EXPORT. Legile mai multor țări restricționează destinațiile Software-ului și persoanele care îl pot utiliza. Vă obligați să le respectați și confirmați că nu locuiți într-o țară și nu figurați pe o listă de persoane cărora Software-ul nu le poate fi furnizat.',
  ],
  [
    '27. ORGANISME PUBLICE. Software-ul este software comercial, dezvoltat integral din fonduri private. Organismele publice îl primesc numai cu drepturile pe care prezentul contract le acordă oricărui alt utilizator.',
  ],
  [
    '28. UTILIZĂRI PERICULOASE. Software-ul nu este conceput pentru situații în care un defect ar putea provoca decesul, vătămări sau daune grave bunurilor ori mediului, precum echipamentele medicale, controlul vehiculelor sau aeronavelor ori centralele nucleare. Nu îl utilizați în astfel de situații.',
  ],
  [
    '29. VERSIUNI PRELIMINARE. Vă putem oferi funcții marcate ca versiune de test, preliminară sau beta. Ele pot să nu funcționeze corect, să se modifice sau să dispară. Nu le utilizați cu Conținut din care nu aveți altă copie.',
  ],
  [
    '30. MAGAZINE DE APLICAȚII. Dacă ați descărcat aplicația dintr-un magazin de aplicații, prezentul contract se încheie între dumneavoastră și noi, nu cu operatorul magazinului. Operatorul nu răspunde pentru aplicație și nu are obligații de întreținere sau asistență. Trebuie să respectați și regulile magazinului. Operatorul poate invoca prezenta secțiune și v-o poate opune.',
  ],
  [
    '31. DREPTURI DE AUTOR. Respectați munca altora. Dacă apreciați că cineva folosește serviciile noastre online pentru a vă încălca drepturile de autor, trimiteți-ne o notificare care să indice opera, locul în care este partajată și datele dumneavoastră de contact și să confirme corectitudinea informațiilor. Putem elimina accesul la materialele partajate și putem închide conturile celor care încalcă drepturi în mod repetat.',
  ],
  [
    '32. COPIII. Copiii pot utiliza Software-ul numai cu permisiunea și sub supravegherea unui părinte sau tutore, care răspunde pentru ceea ce fac cu el. Nu creăm cu bună știință conturi pentru copiii sub vârsta la care legea le permite să consimtă la utilizarea propriilor date.',
  ],
  [
    '33. MODIFICAREA CONTRACTULUI. Putem modifica prezentul contract când se schimbă Software-ul sau legea. Dacă o modificare este importantă pentru dumneavoastră, vă vom anunța în aplicație sau prin e-mail înainte de aplicarea ei și vă vom cere să acceptați noua versiune. Dacă nu o acceptați, puteți înceta utilizarea Software-ului potrivit secțiunii 22. O modificare nu se aplică niciodată faptelor anterioare ei.',
  ],
  [
    '34. COMUNICĂRI. Vă putem trimite notificări în aplicație sau la adresa de e-mail a contului. Ne puteți contacta prin pagina de ajutor a aplicației sau prin poștă, la adresa de pe ambalajul Dispozitivului.',
  ],
  [
    '35. CESIUNEA CONTRACTULUI. Putem cesiona prezentul contract unei alte societăți care preia Software-ul, cu condiția ca drepturile dumneavoastră să nu fie reduse. Dumneavoastră îl puteți cesiona numai potrivit secțiunii 25.',
  ],
  [
    '36. LEGEA APLICABILĂ. Prezentul contract este guvernat de legea țării în care își are sediul social societatea indicată pe Dispozitiv, cu excluderea normelor sale conflictuale. Convenția Națiunilor Unite asupra contractelor de vânzare internațională de mărfuri nu se aplică. Dacă sunteți consumator, păstrați și protecția normelor imperative din țara în care locuiți.',
  ],
  [
    '37. SOLUȚIONAREA NEÎNȚELEGERILOR. Dacă ceva nu merge bine, adresați-vă mai întâi nouă: echipa de asistență poate rezolva rapid majoritatea problemelor. Dacă nu găsim împreună o soluție în 60 de zile de la data la care ne-ați scris, oricare dintre părți se poate adresa instanței. Dacă sunteți consumator, puteți introduce acțiunea la instanțele locului în care locuiți, iar noi vă putem acționa numai acolo. Normele care vă permit să vă adresați unui organism de protecție a consumatorilor sau de mediere nu sunt afectate.',
  ],
  [
    '38. NULITATE PARȚIALĂ; RENUNȚARE. Dacă o instanță constată că o parte a prezentului contract nu este valabilă, restul continuă să se aplice. Faptul că nu invocăm imediat un drept nu înseamnă că renunțăm la el.',
  ],
  [
    '39. DREPTURILE CONSUMATORILOR. Secțiunile 19 și 20 se aplică numai în măsura permisă de lege. Multe țări conferă consumatorilor drepturi pe care un contract nu le poate limita sau exclude, iar nimic din prezentul contract nu are acest efect. Dacă sunteți consumator, păstrați toate drepturile conferite de legea locului în care locuiți.',
  ],
  [
    '40. ÎNTREGUL ACORD. Prezentul contract, împreună cu politica de utilizare acceptabilă, constituie întregul acord dintre dumneavoastră și noi privind Software-ul și le înlocuiește pe toate cele anterioare. Dacă a fost tradus, se aplică versiunea în limba în care l-ați acceptat, dacă legea locului în care locuiți nu prevede altfel.',
  ],
];
